#include "tools/pack/FigureTemplates.h"

#include "base/Text.h"

#include <sstream>

namespace fs = std::filesystem;

void FigureTemplates::Write(const std::string& path, const std::string& xml)
{
    if (written_.insert(path).second) WriteFile(folders_.packed / (path + ".xml"), xml);
}

// "Prefabs/3_FX/shot_1f525" for a flame: file names stay plain.
std::string FigureTemplates::Shot(const std::string& thing)
{
    std::string name = "shot";
    for (size_t at = 0; at < thing.size();)
    {
        const char32_t character = NextCodePoint(thing, at);
        if (character == 0xfe0f || character == ' ') continue;
        std::ostringstream hex;
        hex << '_' << std::hex << uint32_t(character);
        name += character < 128 ? std::string(name == "shot" ? "_" : "") + char(character) : hex.str();
    }
    const std::string path = "Prefabs/3_FX/" + name;
    if (written_.contains(path)) return path;

    const FigurePicture& picture = art_.Get(thing);
    const bool pointsAhead = picture.isTinted; // drawn upright; what it hits lies to the left
    std::ostringstream xml;
    xml << "<Node name=\"" << name << "\" is=\"UnitBaseEffect\">\n"
        << "  <Node name=\"Trail\" is=\"ParticleSystem\" effect=\"Effects/trail\"/>\n"
        << "  <Node name=\"Thing\" is=\"SpriteRenderer" << (pointsAhead ? "" : ", Animator") << "\" sprite=\"Figures/"
        << picture.sprite << "\"" << (pointsAhead ? " scale=\"0.4\" rotation=\"90\"" : " scale=\"0.27\" clips=\"Clips/spin\"")
        << "/>\n</Node>\n";
    Write(path, xml.str());
    return path;
}

void FigureTemplates::WriteUnit(const std::string& folder, const std::string& name, const FigureFight& fight)
{
    std::ostringstream xml;
    xml << "<Node name=\"" << name << "\" is=\"Skeleton, SkeletonUnitObject\" data=\"Skeletons/" << name
        << "\" animation=\"idle\">\n  <mSODataEffect>\n";
    const auto entry = [&](const std::string& animation, const char* type, const char* place, const std::string& effect,
                           const std::string& more = "") {
        xml << "    <lstEffect anitype=\"" << animation << "\" eventtype=\"action_1\" effecttype=\"" << type << "\" effectpos=\""
            << place << "\" destorytime=\"1\" goeffect=\"" << effect << "\"" << more;
    };
    const auto heard = [](const std::string& sound) { return " audioclip=\"" + sound + "\""; };
    const std::string hit = "Prefabs/3_FX/" + fight.hit;
    if (fight.shot.empty())
    {
        entry("attack_1", "hit", "hitpoint", hit, heard(folder == "boss" ? "fx_blow_heavy" : "fx_blow"));
        xml << "/>\n";
    }
    else
    {
        entry("attack_1", "bullet", "bullet", Shot(fight.shot), art_.Get(fight.shot).isTinted ? " isangle=\"true\"" : "");
        xml << ">\n      <lsttarget effectpos=\"hitpoint\" destorytime=\"1\" goeffect=\"" << hit << "\"" << heard("fx_shot")
            << "/>\n    </lstEffect>\n";
    }
    for (const FigureSkill& skill : fight.skills)
    {
        const std::string effect = !skill.isForFriends ? hit : skill.isHealing ? "Prefabs/3_FX/heal" : "Prefabs/3_FX/power";
        entry("skill_" + std::to_string(skill.slot), "hit", skill.isForFriends ? "pivot" : "hitpoint", effect,
            heard(skill.isForFriends ? "fx_blessing" : "fx_skill"));
        xml << "/>\n";
    }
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
    if (!fs::is_directory(folder)) return;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
    {
        if (entry.path().extension() != ".txt") continue;
        const std::string path = entry.path().lexically_relative(folder).replace_extension().generic_string();
        Write("Prefabs/3_FX/" + path,
            "<Node name=\"" + entry.path().stem().string() + "\" is=\"ParticleSystem, UnitBaseEffect\" effect=\"Effects/" + path +
                "\"/>\n");
    }
}
