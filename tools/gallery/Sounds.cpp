// Every piece of music and every sound by name, each with a button that plays it.
#include "tools/gallery/Gallery.h"

#include "engine/Resources.h"
#include "engine/system/Audio.h"
#include "engine/templates/Templates.h"
#include "engine/widgets/Button.h"

#include <filesystem>
#include <set>

namespace
{
void ShowSounds(const std::string& which)
{
    Ground({0.24f, 0.16f, 0.34f, 1});
    // One source for the whole page, shared by all buttons, so a new piece of music replaces the
    // one that is playing.
    const Ref<AudioSource> music = GalleryCanvas()->Add<AudioSource>();
    std::string buttons;
    std::set<std::string> names;
    // A sound known by name leads to the folder that holds all the others. If it is not found, the
    // grid stays empty. The set sorts the names and merges files that differ only in their
    // extension.
    if (const auto one = Resources::File("Sounds/ui_button"))
        for (const auto& file : std::filesystem::directory_iterator(std::filesystem::path(*one).parent_path()))
            names.insert(file.path().stem());
    for (const std::string& name : names)
    {
        if (name.find(which) != std::string::npos)
            buttons += "<Button name=\"" + name + "\" look=\"" + (name.starts_with("bgm") ? "sun" : "heather") + "\" text=\"" +
                name + "\"/>";
    }
    SceneObject* grid = Templates::Build(
        "<Grid cell=\"330 84\" spacing=\"14 12\" columns=\"3\" padding=\"20\">" + buttons + "</Grid>", "sounds", GalleryCanvas());
    if (!grid) return;
    // The button's name in the markup is the file's name without extension, so the handler gets
    // its clip from it.
    for (auto* button : grid->GetAllBelow<Button>())
        button->clicked.Add([music, name = button->Owner()->Name()] {
            const auto clip = AudioClip::Load("Sounds/" + name);
            // Sounds are played once, over the music; only names with "bgm" go on to stop, replace
            // and loop it.
            if (!name.starts_with("bgm")) return music->PlayOneShot(clip);
            music->Stop();
            music->clip = clip;
            music->loop = true;
            music->Play();
        });
}

const GalleryPage sounds("sounds", "all music and sounds; WHICH: part of their names", ShowSounds);
}
