/*
 * Writes the XML templates of figures below the packed Prefabs folder, and those of the shots,
 * rings and signs that their attacks and skills show. WriteUnit lists a figure's effects; Shot,
 * Ring and Call write the template they name and give back its path for that list. Write remembers
 * the paths in written_, and RemoveOthers deletes figure templates that are neither among them nor
 * in the content folder, so it must come after the last of the writing.
 */
#include "tools/pack/FigureTemplates.h"

#include "base/Text.h"

#include <sstream>

namespace fs = std::filesystem;

namespace
{
const std::string EffectFolder = "Prefabs/3_FX/";

// One effect of a figure, still open for more attributes.
std::string EffectEntry(const std::string& animation, const char* event, const char* type, const char* place,
    const std::string& effect, float seconds)
{
    return Format("    <lstEffect anitype=\"{0}\" eventtype=\"{1}\" effecttype=\"{2}\" effectpos=\"{3}\" goeffect=\"{4}\" "
                  "destorytime=\"{5}\"",
        animation, event, type, place, effect, seconds);
}
std::string Heard(const std::string& sound) { return " audioclip=\"" + sound + "\""; }
std::string Pointing(const FigurePicture& shot) { return shot.isTinted ? " isangle=\"true\"" : ""; }
}

void FigureTemplates::Write(const std::string& path, const std::string& xml)
{
    // The first text for a path stays and later ones are dropped, so a name must tell whatever
    // makes two templates differ.
    const std::string file = path + ".xml";
    if (written_.insert(file).second) WriteFile(folders_.packed / file, xml);
}

bool FigureTemplates::IsOne(const std::string& file)
{
    return file.starts_with("1_Character/") || file.starts_with("2_UI/heroinfo/") || file.starts_with("3_FX/");
}

void FigureTemplates::RemoveOthers()
{
    RemoveGone(folders_.packed / "Prefabs", [&](const std::string& file) {
        // True keeps a file: it is no template of this kind, was written in this run, or has its
        // like below content/Prefabs.
        return !IsOne(file) || written_.contains("Prefabs/" + file) || fs::exists(folders_.content / "Prefabs" / file);
    });
}

// "Prefabs/3_FX/shot_1f525" for a flame: file names stay plain.
std::string FigureTemplates::Shot(const std::string& thing, bool isOfSkill)
{
    std::string name = "shot";
    for (size_t at = 0; at < thing.size();)
    {
        const char32_t character = NextCodePoint(thing, at);
        // The variant selector is left out, so that an emoji with and without it share one
        // template.
        if (character == 0xfe0f || character == ' ') continue;
        std::ostringstream hex;
        hex << '_' << std::hex << uint32_t(character);
        // Plain letters get one underscore before the first: "arrow" becomes "shot_arrow", while
        // other characters each bring their own.
        name += character < 128 ? std::string(name == "shot" ? "_" : "") + char(character) : hex.str();
    }
    // Size and trail differ for a skill, so it needs a name of its own.
    if (isOfSkill) name += "_large";

    // Asked for without a wearer: the template serves all who send this thing, and Pointing is
    // given the same picture.
    const FigurePicture& picture = art_.Get(thing);
    const bool pointsAhead = picture.isTinted; // drawings of things point up, and a shot flies to the left
    // A drawing is scaled by 0.4, or by 1.3 * 0.4 = 0.52 for a skill. An emoji gets 0.27 or 0.351
    // and spins instead of pointing.
    const float size = isOfSkill ? 1.3f : 1;
    std::ostringstream xml;
    xml << "<Node name=\"" << name << "\" is=\"UnitBaseEffect\">\n"
        << "  <Node name=\"Trail\" is=\"ParticleSystem\" effect=\"Effects/" << (isOfSkill ? "tail" : "trail") << "\"/>\n"
        << "  <Node name=\"Thing\" is=\"SpriteRenderer" << (pointsAhead ? "" : ", Animator") << "\" sprite=\"Figures/"
        << picture.sprite << "\" scale=\"" << size * (pointsAhead ? 0.4f : 0.27f) << "\""
        << (pointsAhead ? " rotation=\"90\"" : " clips=\"Clips/spin\"") << "/>\n</Node>\n";
    Write(EffectFolder + name, xml.str());
    return EffectFolder + name;
}

std::string FigureTemplates::Ring(const std::string& effect, const std::string& color, float size)
{
    // substr drops the "#", so the colour must not be empty. An area of radius 2.5 in "#e0203c" is
    // called "area_e0203c_25"; sizes are told apart by tenths only.
    const std::string name = Format("{0}_{1}_{2}", effect, color.substr(1), int(size * 10));
    Write(EffectFolder + name,
        Format("<Use path=\"Prefabs/3_FX/Ring\" name=\"{0}\" shows=\"{1}\" tint=\"{2}\" radius=\"{3}\"/>\n", name, effect, color,
            size));
    return EffectFolder + name;
}

std::string FigureTemplates::Call(const std::string& name, const std::string& sprite)
{
    Write(EffectFolder + name, Format("<Use path=\"Prefabs/3_FX/Call\" name=\"{0}\" sign=\"{1}\"/>\n", name, sprite));
    return EffectFolder + name;
}

// A cast is told in three beats: who casts what, where it goes, what it does there.
std::string FigureTemplates::SkillEntries(
    const std::string& figure, const FigureSkill& skill, const std::string& color, bool hasIcon)
{
    const std::string animation = Format("skill_{0}", skill.slot), icon = Format("{0}_skill{1}", figure, skill.slot);
    // Entries with the event "none" belong to the cast itself, those with "action_1" to the
    // strike.
    const auto atStart = [&](const char* type, const char* place, const std::string& effect, const std::string& more = "") {
        return EffectEntry(animation, "none", type, place, effect, 1.2f) + more + "/>\n";
    };
    std::string xml = atStart("arouse", "bottom", Ring("cast", color, 1));
    // Only heroes are given the icon of their skill; all others share one alarm sign.
    xml +=
        atStart("arouse", "damage", hasIcon ? Call("call_" + icon, "HeroDetailIcon/" + icon) : Call("call_foe", "Effects/alarm"));
    if (!skill.omen.empty()) xml += atStart("hit", "hitpoint", EffectFolder + skill.omen);
    if (!skill.shot.empty()) xml += atStart("bullet", "bullet", Shot(skill.shot, true), Pointing(art_.Get(skill.shot)));
    if (skill.radius > 0)
        xml += EffectEntry(animation, "action_1", "wide", "bottom", Ring("area", color, skill.radius), 1.2f) + "/>\n";
    // A skill without seconds of its own shows the effect for 1.6; one with 3 keeps it for 3.
    return xml +
        EffectEntry(animation, "action_1", "hit", "hitpoint", EffectFolder + skill.effect, std::max(skill.seconds, 1.6f)) +
        Heard("skill_" + skill.effect) + "/>\n";
}

void FigureTemplates::WriteUnit(const std::string& folder, const std::string& name, const FigureFight& fight)
{
    std::ostringstream xml;
    xml << "<Node name=\"" << name << "\" is=\"Skeleton, SkeletonUnitObject\" data=\"Skeletons/" << name
        << "\" animation=\"idle\">\n  <mSODataEffect>\n";
    const std::string hit = EffectFolder + fight.hit;
    // Without a shot the hit is an effect of its own. With one it hangs below the bullet as its
    // lsttarget, which is why that entry is closed later.
    if (fight.shot.empty())
        xml << EffectEntry("attack_1", "action_1", "hit", "hitpoint", hit, 1)
            << Heard(folder == "boss" ? "fx_blow_heavy" : "fx_blow") << "/>\n";
    else
        xml << EffectEntry("attack_1", "action_1", "bullet", "bullet", Shot(fight.shot, false), 1)
            << Pointing(art_.Get(fight.shot)) << ">\n      <lsttarget effectpos=\"hitpoint\" destorytime=\"1\" goeffect=\"" << hit
            << "\"" << Heard("fx_shot") << "/>\n    </lstEffect>\n";
    for (const FigureSkill& skill : fight.skills) xml << SkillEntries(name, skill, fight.color, folder == "hero");
    xml << "  </mSODataEffect>\n</Node>\n";
    Write("Prefabs/1_Character/" + folder + "/" + name, xml.str());
}

void FigureTemplates::WriteShadow(const std::string& folder, const std::string& name)
{
    const std::string shadow = name + "_sub";
    Write("Prefabs/1_Character/" + folder + "/" + shadow,
        "<Node name=\"" + shadow + "\" is=\"Skeleton, SkeletonUnitObject\" data=\"Skeletons/gloom\" animation=\"idle\"/>\n");
}

void FigureTemplates::WriteScreen(const std::string& id, const std::string& name)
{
    // Named after the hero's id, so that heroes who share a figure each find theirs.
    Write("Prefabs/1_Character/uihero/" + id,
        "<Skeleton name=\"" + id + "\" is=\"SkeletonUnitUIObject\" data=\"Skeletons/" + name +
            "\" animation=\"idle\" size=\"240 216\"/>\n");
}

void FigureTemplates::WriteDetail(const std::string& detail, const std::string& name)
{
    Write("Prefabs/2_UI/heroinfo/" + detail,
        "<Use path=\"Prefabs/2_UI/heroinfo/Figure\" name=\"" + detail + "\" figure=\"" + name + "\"/>\n");
}

void FigureTemplates::WriteEffects()
{
    const fs::path folder = folders_.content / "effects";
    // The iterator would throw on a missing folder.
    if (!fs::is_directory(folder)) return;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
    {
        if (entry.path().extension() != ".txt") continue;
        // "effects/fire/burst.txt" becomes "Prefabs/3_FX/fire/burst" with a node "burst";
        // generic_string keeps the slashes forward on Windows too.
        const std::string path = entry.path().lexically_relative(folder).replace_extension().generic_string();
        Write(EffectFolder + path,
            "<Node name=\"" + entry.path().stem().string() + "\" is=\"ParticleSystem, UnitBaseEffect\" effect=\"Effects/" + path +
                "\"/>\n");
    }
}
