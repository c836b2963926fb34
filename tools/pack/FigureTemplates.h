// The templates of figures: on the field, on screens, in the hero detail; and of what they throw at each other.
#pragma once

#include "tools/pack/FigureArt.h"

#include <set>
#include <string>
#include <vector>

struct FigureSkill // a line of content/skills.tsv
{
    int slot = 1;
    std::string omen, shot, effect; // shown over its targets during the cast, flying to them, and on them when it strikes
    float seconds = 0;              // for which `effect` stays at least
    float radius = 0;               // around its target, within which others are struck too
};

struct FigureFight // how a figure fights
{
    std::string attack; // the animation that stands for attack_1; empty: its own
    std::string shot;   // what flies to the target; empty: it strikes itself
    std::string hit;    // the effect where it strikes
    std::string color;  // of the light in which it casts
    std::vector<FigureSkill> skills;
};

class FigureTemplates
{
public:
    FigureTemplates(const Folders& folders, FigureArt& art) : folders_(folders), art_(art) {}

    void WriteUnit(const std::string& folder, const std::string& name, const FigureFight& fight); // "hero", "mob", "boss"
    void WriteShadow(const std::string& folder, const std::string& name); // the second view of a raid boss
    void WriteScreen(const std::string& id, const std::string& name);
    void WriteDetail(const std::string& detail, const std::string& name);
    void WriteEffects(); // each of content/effects/ for the battle
    void RemoveOthers(); // templates of figures that are gone

    static bool IsOne(const std::string& file); // whether a file below Prefabs is such a template, and no copy

private:
    void Write(const std::string& path, const std::string& xml);
    std::string SkillEntries(const std::string& figure, const FigureSkill& skill, const std::string& color, bool hasIcon);

    // Each gives the path of a template, which is made when it is first asked for.
    std::string Shot(const std::string& thing, bool isOfSkill);
    std::string Ring(const std::string& effect, const std::string& color, float size); // on the ground
    std::string Call(const std::string& name, const std::string& sprite);              // over a caster's head

    const Folders& folders_;
    FigureArt& art_;
    std::set<std::string> written_;
};
