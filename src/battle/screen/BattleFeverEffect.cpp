#include "battle/screen/BattleFeverEffect.h"

#include "engine/objects/SceneObject.h"
#include "presentation/AudioManager.h"
#include "presentation/ClipPlayer.h"
#include "ui/main/TabManager.h"

COMPONENTS(BattleFeverEffect)

void BattleFeverEffect::OnFeverStart()
{
    Owner()->SetActive(false); // so that the start clip finds nothing faded by the last end clip
    // The overlay frames the board and the Summon button, which stand higher on a screen with a notch.
    if (TabManager::_isCreated()) Owner()->SetRect(TabManager::Instance().Owner()->GetRect());
    Play("battle_fever_effect_start_ani", [this] { Release(); });
    AudioManager::Instance().SetHalfBGM(AudioManager::Quiet::Fever);
}

void BattleFeverEffect::Release() { Play("battle_fever_effect_loof_ani"); }

void BattleFeverEffect::OnFeverEnd()
{
    Play("battle_fever_effect_end_ani", [this] { Owner()->SetActive(false); });
    AudioManager::Instance().ClearHalfBGM(AudioManager::Quiet::Fever);
}

void BattleFeverEffect::Play(std::string_view clip, std::function<void()> then)
{
    StopRoutines();
    PlayClip(*this, Owner()->Get<Animator>(), clip, std::move(then));
}
