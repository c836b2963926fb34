#!/usr/bin/env python3
"""Computes the long tables from the few numbers below and from the heroes, monsters, skills and names beside it.

    python3 growth.py FOLDER    writes <table>.tsv for each of them into FOLDER

The pace that they make is measured by `player pace seeds=10`: somebody who presses and reads like a person, pays nothing,
watches no adverts and stays in the first land, for two hours on the first day and one on each later one, for four weeks:

                          wanted    measured         with what
    stage 30              11 min    10 min           merge cards
    first special hero    14 min    13 min           1024 eggs, most of them from achievements and the owl
    first return          30 min    28 to 40 min     after a loss to the boss of stage 80
    stage 100             80 min    50 to 107 min    heroes of about level 35; BOSS_LEAD has its peak there
    stage 200             day 2     day 1 to 3       level 50; SLOPE falls from stage 150 on, so that it opens early
    stage 300             day 4     day 3 to 6       level 80
    stage 500             day 12    day 9 to 18      unique heroes of level 180, some 350 levels of buffs
    stage 700             day 28    from day 19 on   epic heroes of level 300

From stage 300 on, a hundred stages make monsters twice as mighty. In four weeks he loses 70 to 210 times, nearly always at a
boss. Returns bring two fifths of his gold, waves a fifth, the raid a seventh, the catacombs an eighth, time away and gift boxes
a tenth. Achievements have steps enough that in the first hour something new comes at least every six minutes.

Who tunes: monsters are frail and hit hard, so that a wave is over soon either way; even one that is easily won takes four
seconds. Monsters that are a tenth stronger stop the same heroes about 4 % sooner. More gold helps little, for levels grow dear;
it is the buffs, bought with return points, that part those who return from those who don't. Luck with heroes weighs more than
any small change: the same seed may then reach stage 500 three days sooner or later, so judge by several.
"""
import csv
import os
import re
import sys

# ---- the numbers to tune -------------------------------------------------------------------------------------------

CARD = {'health': 120, 'attack': 20, 'defense': 5}   # a normal card of level 1
CARD_STEP = 1.55                                     # each merge makes a card so much mightier
ELDER = 50                                           # a level-10 card against one of level 1

MONSTER = {'health': 28, 'attack': 10, 'defense': 4}  # a monster on stage 1
BOSS = {'health': 450, 'attack': 22, 'defense': 6}
STAGE_POWER = 2.3                                    # monsters of stage s: (1 + s / 10) ^ this,
SLOPE = ((1, 1), (30, 1.4), (150, 1.5), (200, 1.15), (300, 1.2),  # times this, by stage
         (400, 1.5), (500, 1.85), (600, 2.35), (700, 3.3), (1000, 4.6),
         (1950, 2.32), (2000, 40))                   # a wall that nobody passes, so no buff or achievement wants more than
                                                     # stage 1950: behind it the last chapter comes again for ever
BOSS_LEAD = ((1, 1), (20, 1.1), (30, 0.95), (40, 0.72), (70, 1),     # and bosses times this; those of
             (80, 1.4), (90, 1.9), (100, 2.6), (130, 1.15),       # stage 30 and 40 fall to merged cards alone
             (150, 1), (300, 1.17), (500, 1.2), (2000, 1.2))

BIRTH = {'magic': 56, 'rare': 66, 'unique': 80, 'epic': 100, 'legendary': 130}  # a special hero of level 1
LEVEL_GAIN = (0.055, 1.17)                           # level n adds first * (n - 1) ^ second of what it has at level 1
LEVEL_CAP = {'magic': 50, 'rare': 100, 'unique': 200, 'epic': 400, 'legendary': 800}
LEVEL_GOLD = (60, 1.7)                               # gold of level n: first * n ^ second

CHAPTERS = 200                                       # ten stages each
WAVE_GOLD = (15, 1.75)                               # gold of a wave in chapter c: first * c ^ second
RETURN_WAVES = 440                                   # a return pays the gold of so many waves
RETURN_POINTS = (60, 1.2)                            # and these points: first * chapter ^ second

BUFF_PRICE = (6, 1.35)                               # return points of a buff's level n: first * n ^ second, times its own
BUFF_START = 4                                       # levels that open together, for the points of a first return; then one each
                                                     # ten stages. Of the head start it is one: it must not lead to the front
BUFFS = {                                            # levels, value of one level, price, best stage needed, text of the value;
                                                     # new ones come last, since the texts go by the place
    'increasestage': (190, 10, 0.4, 50, 'stage'), 'cardchargetime': (16, -0.25, 2.5, 50, 'seconds'),
    'cardmax': (8, 1, 4, 60, 'cards'), 'cardcreategrade': (25, 2, 2.5, 70, 'percent'),
    'cardmergegrade': (20, 1, 4, 80, 'percent'), 'getshinytier': (10, 1, 2, 90, 'times'),
    'fevertimeup': (5, 1, 8, 100, 'seconds'), 'immediatelystage': (20, 2, 2, 110, 'stage'),
    'immediatelystagetime': (12, -300, 3, 120, 'seconds'),
    **{tribe + stat: (100, 8, 1, 50, 'percent') for tribe in ('human', 'fish', 'animal', 'nature')
       for stat in ('attack', 'health', 'defense')},
}
BUFF_BASE = {                                        # the row of base_table that a buff adds to; its list shows the sum
    'cardchargetime': 'charge_base_speed', 'cardmax': 'charge_max_cnt', 'fevertimeup': 'fever_time',
    'immediatelystage': 'immediate_stage_cnt', 'immediatelystagetime': 'immediate_cooltime',
}

TAMING = {'magic': (0.04, 400), 'rare': (0.02, 1000), 'unique': (0.01, 3000)}  # chance of a try, price in diamonds
CATACOMB_WAVES, CATACOMB_LEVEL, CATACOMB_GOLD = 60, (100, 15), (4500, 1.3)      # boss level and gold grow by wave
RAID_WAVES, RAID_LEVEL, RAID_DAMAGE = 20, (100, 25), (500000, 1.55)             # boss level, and damage that passes a wave
RAID_GOLD = 50000                                                               # times the wave

SKILL_LEVELS = ((1, 1.0), (50, 1.2), (150, 1.45), (350, 1.8))  # hero level, strength

# ---- names ---------------------------------------------------------------------------------------------------------

TRIBES = ['human', 'fish', 'animal', 'nature']
GRADES = ['magic', 'rare', 'unique', 'epic', 'legendary']
KINDS = {'monster': 3, 'boss': 4, 'king': 4, 'raid': 5}
STATS = ['health', 'attack', 'defense']
LANGUAGES = ['KR', 'EN', 'CH_T']
ROLES = {'dps': (0.85, 1.3, 0.8), 'tank': (1.5, 0.75, 1.6), 'heal': (1.0, 0.85, 1.0)}  # health, attack, defence
# Who walks on whose land: weeds among the humans, cooks and anglers in the sea, a flood over the animals' meadows,
# and everything that grazes in nature's garden.
PLAGUE = {'human': 'nature', 'fish': 'human', 'animal': 'fish', 'nature': 'animal'}

CARDS = ['peep', 'chick', 'rooster', 'owl', 'goose', 'eagle', 'peacock', 'grandmother', 'dragon']
ELDERS = ['nobodys_unicorn', 'lamp_lord', 'old_blue', 'last_mammoth', 'first_oak']  # of no tribe, then by tribe


def read(name, **columns):
    """The rows of a file beside this script. `columns` says what reads the cells of a column: int, float, or the index of known words."""
    path = os.path.join(os.path.dirname(os.path.abspath(__file__)), name)
    with open(path, encoding='utf-8') as file:
        lines = [line for line in file if line.strip() and not line.startswith('#')]
    rows = list(csv.DictReader(lines, restval='', delimiter='\t', quoting=csv.QUOTE_NONE))
    for row in rows:
        for column, reads in columns.items():
            try:
                reads(row[column])
            except (LookupError, ValueError):
                sys.exit(f'content/{name}: {row["figure"]}: {column} cannot be "{row.get(column)}"')
    return rows


def number(value):
    """A cell: whole numbers without a point, fractions with four digits that count."""
    if not isinstance(value, float):
        return str(value)
    return f'{value:.4g}' if abs(value) < 1000 else f'{value:.0f}'


def write(folder, table, rows):
    columns = list(dict.fromkeys(key for row in rows for key in row))
    with open(os.path.join(folder, table + '.tsv'), 'w', encoding='utf-8', newline='\n') as file:
        file.write('# Made by content/growth.py of its numbers and of heroes, monsters, skills and names beside it: change those.\n')
        file.write('\t'.join(columns) + '\n')
        for row in rows:
            file.write('\t'.join(number(row.get(column, '')) for column in columns) + '\n')


# ---- heroes and monsters -------------------------------------------------------------------------------------------

def fighter(id_, figure, texts, reach, frames, stats, crit=5, crit_damage=2.0):
    """One row of the hero table; whoever fights from afar shoots."""
    far = reach == 'long'
    return {
        'id': id_, 'hero_name_id': texts, 'hero_description_id': texts + 1,
        'sprite_name': figure, 'sprite_flag': figure + '_', 'sprite_result': figure, 'sprite_info': figure + '_info',
        'sprite_reward': figure, 'prefab_name': figure, 'skin_name': 'default',
        'atk_type': 2 if far else 1, 'movespeed': 5.0, 'atk_speed': frames, 'hit_speed': 9, 'bullet_speed': 9,
        'atk_range': 5.0 if far else 2.0, 'boss_range': 0, 'skill_size': 1, 'immune_rate': 0,
        **dict(zip(STATS, stats)), 'crit_rating': crit, 'crit_damage': crit_damage, 'ignore_def': 0, 'ignore_atk': 0,
        'tribal_advantage': 30, 'tribal_weakness': 20, 'up_hp': 1, 'up_atk': 1, 'up_def': 1,
    }


def text_id(figure, heroes, monsters):
    """Every figure has ten text ids: its name, its story, and for heroes name and account of each skill."""
    if figure in CARDS:
        return 100010 + CARDS.index(figure) * 10
    if figure in ELDERS:
        return 100100 + ELDERS.index(figure) * 10
    for hero in heroes:
        if hero['figure'] == figure:
            return 110000 + int(hero['number']) * 10
    monster = next(monster for monster in monsters if monster['figure'] == figure)
    return 127000 + KINDS[monster['kind']] * 1000 + int(monster['number']) * 10


def special_id(hero, grade=0):
    return 2000000 + (TRIBES.index(hero['tribe']) + 1) * 100000 + grade * 1000 + int(hero['number'])


def monster_id(monster):
    return KINDS[monster['kind']] * 1000000 + (TRIBES.index(monster['tribe']) + 1) * 100000 + int(monster['number'])


def walker_id(monster):
    """On the lands monsters are of no tribe, for a tribe's buffs work on all of it, monsters too: who bought them would feed his foes."""
    return KINDS[monster['kind']] * 1000000 + int(monster['number'])


def hero_table(heroes, monsters):
    def texts(figure):
        return text_id(figure, heroes, monsters)
    rows = []
    for level, figure in enumerate(CARDS, 1):
        stats = [CARD[stat] * CARD_STEP ** (level - 1) for stat in STATS]
        rows.append(fighter(1000000 + level, figure, texts(figure), 'short' if level % 3 else 'long', 33, stats))
    for tribe, figure in enumerate(ELDERS):
        for shining in (0, 1):
            stats = [CARD[stat] * ELDER for stat in STATS]
            row = fighter(1000010 + tribe * 100000 + shining, figure, texts(figure), 'short', 33, stats)
            if shining:
                row.update(sprite_name=figure + '_shining', sprite_flag=figure + '_shining_')
            rows.append(row)
    for hero in heroes:
        role = ROLES[hero['role']]
        for grade in range(GRADES.index(hero['birth']) + 1, len(GRADES) + 1):
            stats = [CARD[stat] * BIRTH[GRADES[grade - 1]] * share for stat, share in zip(STATS, role)]
            row = fighter(special_id(hero, grade), hero['figure'], texts(hero['figure']), hero['reach'],
                          int(hero['frames']), stats, int(hero['crit']))
            row['sprite_flag'] = hero['role']
            row.update(zip(('up_hp', 'up_atk', 'up_def'), role))
            rows.append(row)
    for monster in monsters:
        base = MONSTER if monster['kind'] == 'monster' else BOSS
        stats = [base[stat] * float(monster[stat]) for stat in STATS]
        row = fighter(monster_id(monster), monster['figure'], texts(monster['figure']), monster['reach'],
                      int(monster['frames']), stats, crit=3, crit_damage=1.5)
        if monster['kind'] != 'monster':
            row.update(boss_range=0.8, atk_range=max(row['atk_range'], 2.4), skill_size=1.5)
        if monster['kind'] == 'raid':
            row.update(atk_range=6.0, immune_rate=100)
        rows.append(row)
        if monster['kind'] in ('monster', 'boss'):
            rows.append({**row, 'id': walker_id(monster)})
    return [{'index': index, **row} for index, row in enumerate(rows, 1)]


def hero_stats_table():
    rows = []
    for level in range(1, max(LEVEL_CAP.values()) + 1):
        row = {'level': level, 'consume_gold': 0 if level == 1 else int(LEVEL_GOLD[0] * level ** LEVEL_GOLD[1])}
        for grade in GRADES:
            for stat, short in zip(STATS, ('hp', 'atk', 'def')):
                row[f'{grade}_{short}'] = CARD[stat] * BIRTH[grade] * LEVEL_GAIN[0] * (level - 1) ** LEVEL_GAIN[1]
        rows.append(row)
    return rows


def along(points, stage):
    """The factor at a stage; between two points it runs in a straight line."""
    (left, low), (right, high) = next(pair for pair in zip(points, points[1:]) if stage <= pair[1][0])
    return low + (high - low) * (stage - left) / (right - left)


def growth_stats(is_boss):
    rows = []
    for stage in range(1, CHAPTERS * 10 + 1):
        strength = ((1 + stage / 10) / 1.1) ** STAGE_POWER * along(SLOPE, stage) * (along(BOSS_LEAD, stage) if is_boss else 1)
        rows.append({'level': stage, **{'growth_' + short: strength for short in ('hp', 'atk', 'def')}})
    return rows


# ---- skills --------------------------------------------------------------------------------------------------------

DAMAGE = ('pesado_skill zahada_skill acri_skill serios_skill treant_skill treant_skill2 karaka_skill').split()
HOLD = 'attack_per_skill tianjin_skill aidia_skill bighead_skill titan_skill1'.split()
TIMES = 'attack_per_times_skill lizard_skill titan_skill2 titan_skill3'.split()
STAT = {'attack_skill': 'attack', 'lada_skill': 'attack', 'daya_skill': 'attack', 'ataa_skill': 'defense',
        'haste_skill': 'haste', 'harsh_skill': 'haste'}
SHIELD = 'health_inc_per_skill talasi_skill blind_skill'.split()
POISON = 'health_dec_per_skill dhahiri_skill'.split()
PLAIN = {'hp_per_skill': 'hp_per', 'leto_skill': 'hp_per', 'cooltime_per_skill': 'cooltime_per',
         'stille_skill': 'cooltime_per', 'reflection_skill': 'reflection', 'crab_skill': 'reflection'}


def parameters(kind, amount, seconds, extra):
    """The pairs of word and number by which a kind of skill reads its row, and the frames it keeps its hero busy."""
    if kind in HOLD:
        return [('attack_per', amount), ('wait,stun', seconds)], 30
    if kind in TIMES:
        pairs = [('attack_per', amount), ('attack_times', extra), ('effect_time', seconds)]
        if kind == 'titan_skill3':
            pairs += [('defense', -0.2), ('effect_time', 5)]
        return pairs, 30 + int(extra * seconds * 30)
    if kind in DAMAGE:
        return [('attack_per', amount)], 30
    if kind in STAT:
        return [(STAT[kind], amount), ('effect_time', seconds)], 24
    if kind in SHIELD:
        pairs = [('health_inc_per', amount), ('effect_time', seconds)]
        return pairs + ([('scale', extra), ('effect_time', seconds)] if extra else []), 24
    if kind in POISON:
        return [('health_dec_per', amount), ('effect_time', seconds)], 30
    return [(PLAIN[kind], amount)], int(seconds * 30) or 24


def skill_mark(kind, amount):
    """The sign over those whom a skill works on for a while (Prefabs/3_FX/Buff)."""
    if kind in STAT:
        return STAT[kind] + ('_up' if amount > 0 else '_down')
    return 'shield' if kind in SHIELD else 'poison' if kind in POISON else 'none'


def skill_text(skill, level, heroes):
    hero = next(hero for hero in heroes if hero['figure'] == skill['figure'])
    return 140000 + int(hero['number']) * 100 + int(skill['slot']) * 10 + level


def hero_skill_table(heroes, monsters, skills):
    families = {hero['figure']: special_id(hero) for hero in heroes}
    creatures = {monster['figure']: monster for monster in monsters}
    rows = []
    for skill in skills:
        is_hero = skill['figure'] in families
        slot = int(skill['slot'])
        for level, (from_level, strength) in enumerate(SKILL_LEVELS if is_hero else SKILL_LEVELS[:1], 1):
            amount = float(skill['amount']) * strength
            pairs, frames = parameters(skill['kind'], amount, float(skill['seconds']), float(skill['extra']))
            row = {
                'id': families.get(skill['figure']) or monster_id(creatures[skill['figure']]),
                'level': slot * 100 + level * 10 + 1, 'herolevel': from_level if slot == 1 else max(20, from_level),
                'effecttype': skill['kind'], 'skill_type': 'none',
                'skill_name_id': text_id(skill['figure'], heroes, monsters) + slot * 2 if is_hero else 0,
                'skill_info_id': skill_text(skill, level, heroes) if is_hero else 0,
                'skill_icon': f"{skill['figure']}_skill{slot}" if is_hero else '', 'acttype': 'none',
                'objecttype': skill['side'], 'coolingtype': skill['trigger'], 'coolingvalue': float(skill['at']),
                'cooling_random': 'none' if skill['trigger'] != 'time' else '0,1', 'targettype': skill['target'],
                'nontarget': 'off', 'atk_type': 'short', 'atk_range': float(skill['radius']) if skill['area'] == 'only' else 0,
                'movepersec': 3, 'targetcnt': int(skill['count']), 'effectrangetype': skill['area'],
                'effectrange': float(skill['radius']) if skill['area'] != 'only' else 0, 'effectmaxcnt': 0,
                'arousetime': 12, 'delaytime': 0, 'sceneend': frames, 'endtime': frames, 'times': 0,
                'buff_1': skill_mark(skill['kind'], amount), 'buff_2': 'stun' if skill['kind'] in HOLD else 'none',
                'movepos': float(skill['push']), 'g_movepos': float(skill['push']),
                'g_movepos_type': 'none',
            }
            for pair in range(1, 11):
                word, value = pairs[pair - 1] if pair <= len(pairs) else ('', 0)
                row[f'sreserved_{pair}'], row[f'reserved_{pair}'] = word, value
            rows.append(row)
            if not is_hero and creatures[skill['figure']]['kind'] in ('monster', 'boss'):
                rows.append({**row, 'id': walker_id(creatures[skill['figure']])})
    return rows


# ---- names and accounts --------------------------------------------------------------------------------------------

MANA_PER_HIT = 10
WHEN = {'time': {'KR': ' ({0}초마다)', 'EN': ' (Every\xa0{0}\xa0s)', 'CH_T': '（每\xa0{0}\xa0秒）'},
        'mana': {'KR': ' ({1}번 맞을 때마다, 적을 쓰러뜨리면 더 빨리)', 'EN': ' (Every {1} hits taken, sooner with knock-outs)',
                 'CH_T': '（每受擊 {1} 次，擊倒敵人可加快）'},
        'rate': {'KR': ' (때때로)', 'EN': ' (Now and then)', 'CH_T': '（不時發動）'}}


SECOND_SKILL = {'KR': '두 번째 스킬 (20레벨부터): ', 'EN': 'Second skill (from level 20): ', 'CH_T': '第二技能（20 級起）：'}


def skill_account(text, skill, strength, language):
    share = 1 if STAT.get(skill['kind']) == 'haste' else 100
    amount = f"{abs(float(skill['amount'])) * strength * share:.0f}"
    account = text['info_' + language].format(amount=amount, seconds=skill['seconds'], extra=skill['extra'])
    return (re.sub(r'\d+%', r'<color=ember-low>\g<0></color>', account)
            + WHEN[skill['trigger']][language].format(skill['at'], int(float(skill['at'])) // MANA_PER_HIT))


def string_table(heroes, monsters, skills):
    """Names and stories of all figures, and what each skill does at each of its levels, with its own numbers."""
    rows = []
    figures = CARDS + ELDERS + [row['figure'] for row in heroes + monsters]
    for name in read('names.tsv', figure=figures.index):
        first = text_id(name['figure'], heroes, monsters)
        rows.append({'id': first, **{language: name[language] for language in LANGUAGES}})
        rows.append({'id': first + 1, **{language: name['story_' + language] for language in LANGUAGES}})
    numbers = {(skill['figure'], skill['slot']): skill for skill in skills}
    accounts = {'info_' + language: lambda text: text.format(amount=0, seconds=0, extra=0) for language in LANGUAGES}
    texts = {(text['figure'], text['slot']): text for text in read('skillnames.tsv', **accounts)}
    for key, text in texts.items():
        if key not in numbers:
            sys.exit(f'content/skillnames.tsv: {key[0]}: skills.tsv has no such skill in slot {key[1]}')
        skill, second = numbers[key], (text['figure'], '2')
        name = text_id(skill['figure'], heroes, monsters) + int(skill['slot']) * 2
        rows.append({'id': name, **{language: text[language] for language in LANGUAGES}})
        for level, (_, strength) in enumerate(SKILL_LEVELS, 1):
            row = {language: skill_account(text, skill, strength, language) for language in LANGUAGES}
            for language in LANGUAGES if key != second and second in texts else ():  # a hero's details show only his first skill
                row[language] += (f"\\n<color=heather-low>{SECOND_SKILL[language]}</color>"
                                  + skill_account(texts[second], numbers[second], strength, language))
            rows.append({'id': skill_text(skill, level, heroes), **row})
    return rows


# ---- taming, catacomb, raid ---------------------------------------------------------------------------------------

def hero_taming_table(heroes):
    """Slot 1 offers magic heroes and, for a start, an elder; the two last slots are for players with a VIP level."""
    def offer(slot, vip, hero, chance, price, weight=1):
        rows.append({'id': len(rows) + 1, 'slot': slot, 'requier_vip_class': vip, 'hero_id': hero,
                     'appear_chance_velue': weight, 'success_rate': chance, 'buy_dia': price, 'try_count': 3})
    rows = []
    offer(1, 0, 1000010, 1.0, 200, 0.1)
    for slot, vip, grades in ((1, 0, 'magic'), (2, 0, 'magic rare'), (3, 2, 'rare'), (4, 5, 'rare unique')):
        for hero in heroes:
            if hero['birth'] in grades.split():
                offer(slot, vip, special_id(hero, GRADES.index(hero['birth']) + 1), *TAMING[hero['birth']])
    return rows


def catacomb_table(heroes, monsters):
    days = ['mon,thu,sat,sun', 'tue,fri,sat,sun', 'wed,thu,sat,sun', 'mon,fri,sat,sun']
    rows = []
    for grade, tribe in enumerate(TRIBES, 1):
        bosses = [monster_id(m) for m in monsters if m['kind'] == 'boss' and m['tribe'] == tribe]
        king = next(monster_id(m) for m in monsters if m['kind'] == 'king' and m['tribe'] == tribe)
        prizes = [special_id(hero, 1) for hero in heroes if hero['birth'] == 'magic' and hero['tribe'] == tribe]
        for wave in range(1, CATACOMB_WAVES + 1):
            gold, points = int(CATACOMB_GOLD[0] * wave ** CATACOMB_GOLD[1]), 1 + wave // 5
            rows.append({
                'boss_grade': grade * 1000 + wave, 'bgimage': 'bg_catacomb', 'available': days[grade - 1], 'king_rate': 0.05,
                'boss_level': CATACOMB_LEVEL[0] + CATACOMB_LEVEL[1] * wave, 'boss_id': bosses[(wave - 1) % len(bosses)],
                'boss_gethero_rate': 0.1,
                'boss_reward': f'10001={gold},10004={points},{1000005 + min(5, wave // 8)}=1',
                'king_id': king, 'king_gethero_rate': 0.5,
                'king_reward': f'10001={gold * 3},10004={points * 3},{prizes[wave % len(prizes)]}=1'})
    return rows


def darkcrack_table(monsters):
    bosses = [monster_id(m) for m in monsters if m['kind'] == 'raid']
    rows = []
    for grade, boss in enumerate(bosses, 1):
        for wave in range(1, RAID_WAVES + 1):
            rows.append({'boss_grade': grade * 1000 + wave, 'bgimage': 'bg_darkcrack',
                         'boss_level': RAID_LEVEL[0] + RAID_LEVEL[1] * wave,
                         'boss_id': boss, 'damage': int(RAID_DAMAGE[0] * RAID_DAMAGE[1] ** (wave - 1)),
                         'boss_reward': f'10001={RAID_GOLD * wave},{10015 + grade}={3 + wave}'
                                        + (',10002=10' if wave % 5 == 0 else '')})
    return rows


# ---- buffs ---------------------------------------------------------------------------------------------------------

def buff_table():
    units = ['percent', 'stage', 'cards', 'seconds', 'times']
    base = {row['name']: row['value1'] for row in read('tables/base_table.tsv')}
    if unknown := set(BUFF_BASE) - set(BUFFS) | set(BUFF_BASE.values()) - set(base):
        sys.exit(f'content/growth.py: BUFF_BASE: neither BUFFS nor base_table has {", ".join(unknown)}')
    rows = []
    for kind, (levels, value, price, stage, unit) in BUFFS.items():
        text = 500210 + 2 * units.index(unit)
        for level in range(1, levels + 1):
            # getshinytier multiplies a chance, so its first level doubles it
            amount = value * level + (1 if kind == 'getshinytier' else 0)
            waits = max(0, level - (1 if kind == 'increasestage' else BUFF_START))
            line = 500220 if (kind, level) == ('getshinytier', 1) else text
            rows.append({'id': len(rows) + 1, 'buff_type': kind, 'buff_icon': 'buff_' + kind,
                         'buff_name_id': 500301 + list(BUFFS).index(kind), 'buff_value_id': line, 'buff_value_max': text + 1,
                         'buff_lv': level, 'require_stage': stage + waits * 10, 'requier_vip_class': 0,
                         'upgrade_coin': round(BUFF_PRICE[0] * price * level ** BUFF_PRICE[1]),
                         'default_value': base[BUFF_BASE[kind]] if kind in BUFF_BASE else 0,
                         'value': amount, 'description': ''})
    return rows


# ---- stages --------------------------------------------------------------------------------------------------------

def plague(monsters, tribe, kind):
    return [walker_id(m) for m in monsters if m['kind'] == kind and m['tribe'] == PLAGUE[tribe]]


def groups(monsters, tribe):
    """Monster groups of a land: 1 to 7 grow from the first three monsters on, 11 to 20 are later mixtures, from 51 on bosses."""
    walkers, bosses = plague(monsters, tribe, 'monster'), plague(monsters, tribe, 'boss')
    first = (TRIBES.index(tribe) + 1) * 100
    rows = [(first + size, walkers[:size + 2]) for size in range(1, 8)]
    rows += [(first + 11 + turn, [walkers[(turn * 3 + step) % len(walkers)] for step in range(5)]) for turn in range(10)]
    rows += [(first + 51 + place, [boss] + [walkers[(place * 2 + step) % len(walkers)] for step in range(4)])
             for place, boss in enumerate(bosses)]
    return [{'index': index, 'monster': ','.join(map(str, ids))} for index, ids in rows]


def stage_table(monsters, tribe):
    bosses = len(plague(monsters, tribe, 'boss'))
    first = (TRIBES.index(tribe) + 1) * 100
    rows = []
    for chapter in range(1, CHAPTERS + 1):
        row = {'stage_max': 0 if chapter == CHAPTERS else chapter * 10}
        for stage in range(1, 11):
            row[f'level_{stage:02}'] = (chapter - 1) * 10 + stage
            if stage < 10:
                row[f'num_{stage:02}'] = min(5, (stage + 2) // 3 if chapter == 1 else 2 + (chapter + stage) // 4)
                row[f'monsterid_{stage:02}'] = first + (chapter + stage // 5 if chapter < 7 else 11 + (chapter + stage // 5) % 10)
            else:
                row['num_10'] = 1 if chapter < 4 else 3 if chapter < 12 else 5
                order = '0' if row['num_10'] == 1 else '1,2,0,3,4'  # the boss leads from the third slot, where one alone stands
                row['monsterid_10'] = f'{first + 51 + (chapter - 1) % bosses}({order})'
            if stage in (5, 10):
                row[f'limittime_{stage:02}'] = 0 if stage == 5 else 90
        gold = int(WAVE_GOLD[0] * chapter ** WAVE_GOLD[1])
        row.update(wave_count=3, gold_rewards=gold, stone_rewards=2 + chapter // 2,
                   return_gold=gold * RETURN_WAVES, return_point=int(RETURN_POINTS[0] * chapter ** RETURN_POINTS[1]),
                   return_stone=5 * chapter, return2_stone=chapter, zoom_out=10.4, bgimage='bg_' + tribe)
        rows.append(row)
    return rows


def main(folder):
    reach = ['short', 'long'].index
    heroes = read('heroes.tsv', number=int, tribe=TRIBES.index, birth=GRADES.index, role=list(ROLES).index, reach=reach, frames=int,
                  crit=int)
    monsters = read('monsters.tsv', kind=list(KINDS).index, number=int, tribe=TRIBES.index, reach=reach, frames=int,
                    **dict.fromkeys(STATS, float))
    fighters = [row['figure'] for row in heroes + monsters]
    skills = read('skills.tsv', figure=fighters.index, slot=int, trigger=list(WHEN).index, count=int,
                  kind=[*DAMAGE, *HOLD, *TIMES, *STAT, *SHIELD, *POISON, *PLAIN].index,
                  **dict.fromkeys('at radius amount seconds extra push'.split(), float))
    for tribe in TRIBES:
        if PLAGUE.get(tribe) not in TRIBES:
            sys.exit(f'content/growth.py: PLAGUE: nobody of "{PLAGUE.get(tribe)}" can walk on the land of {tribe}')
    known = {}
    for hero in heroes:
        if known.setdefault(hero['number'], hero['figure']) != hero['figure']:
            sys.exit(f"content/heroes.tsv: {hero['figure']} has the number of {known[hero['number']]}")
    tables = {
        'hero_table': hero_table(heroes, monsters),
        'hero_stats_table': hero_stats_table(),
        'hero_skill_table': hero_skill_table(heroes, monsters, skills),
        'string_table': string_table(heroes, monsters, skills),
        'monster_growth_stats': growth_stats(False),
        'boss_growth_stats': growth_stats(True),
        'buff_table': buff_table(),
        'hero_taming_table': hero_taming_table(heroes),
        'catacomb_table': catacomb_table(heroes, monsters),
        'darkcrack_table': darkcrack_table(monsters),
        'monsterid_table': [row for tribe in TRIBES for row in groups(monsters, tribe)],
        **{f'stage_{tribe[:2]}_table': stage_table(monsters, tribe) for tribe in TRIBES},
    }
    for table, rows in tables.items():  # only now, so that a failure leaves all as they were
        write(folder, table, rows)


if __name__ == '__main__':
    main(sys.argv[1])
