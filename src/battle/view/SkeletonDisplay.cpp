/*
 * Drives a skeleton from the state that UnitBaseObject keeps, and passes the skeleton's events
 * back to it by name. Both forms of PlayAnimation let the base go first and then have PlaySkeleton
 * turn the state into tracks. The two final classes differ in PlaySpeed: units on the field follow
 * the battle's time and their own haste, those on screens run at 1. The skeleton is looked up at
 * each use and may be absent, so most calls then do nothing or return a default.
 */
#include "battle/view/SkeletonDisplay.h"

#include "battle/lane/UnitBaseManager.h"
#include "foundation/ConstUtil.h"

COMPONENTS(SkeletonUnitObject, SkeletonUnitUIObject)

void SkeletonDisplay::Init()
{
    UnitBaseObject::Init();
    mSkin = "default";
    // An event whose name is not in eEventType counts as action_1.
    if (Skeleton* figure = Figure())
        figure->onEvent = [this](const std::string& name) { OnEvent(ConstUtil::ToEnum(name, eEventType::action_1)); };
}

Skeleton* SkeletonDisplay::Figure() const { return Owner()->Get<Skeleton>(); }

const SkeletonData* SkeletonDisplay::Data() const
{
    Skeleton* figure = Figure();
    return figure ? figure->Data() : nullptr;
}

// ---- animations --------------------------------------------------------------------------------------------------------

const SkeletonData::Animation* SkeletonDisplay::FindAnimation(std::string_view name) const
{
    const SkeletonData* data = Data();
    return data ? data->FindAnimation(name) : nullptr;
}

bool SkeletonDisplay::IsAnimation(std::string_view animation) const { return FindAnimation(animation); }

float SkeletonDisplay::PlayAnimationTime(std::string_view animation) const
{
    const SkeletonData::Animation* found = FindAnimation(animation);
    return found ? found->duration : 0;
}

std::vector<std::string> SkeletonDisplay::GetAnimationToEventName(std::string_view animation) const
{
    std::vector<std::string> names;
    if (const SkeletonData::Animation* found = FindAnimation(animation))
        for (const SkeletonData::Event& event : found->events) names.push_back(event.name);
    return names;
}

void SkeletonDisplay::PlayAnimation(eAniType anitype, eAniType anitype_complete, bool isloop)
{
    Create_Obj();
    // The base call has to come before PlaySkeleton, which reads meAniType, meAniType_Complete and
    // mIsLoop and gets no arguments.
    UnitBaseObject::PlayAnimation(anitype, anitype_complete, isloop);
    PlaySkeleton();
}

void SkeletonDisplay::PlayAnimation()
{
    Create_Obj();
    UnitBaseObject::PlayAnimation();
    PlaySkeleton();
}

void SkeletonDisplay::PlaySkeleton()
{
    Skeleton* figure = Figure();
    if (!figure) return;
    figure->SetSkin(mSkin);
    figure->Stop();
    figure->Rest();
    // A missing animation is replaced by idle; without idle too, the figure stays at rest and its
    // speed is not touched. An animation played once is followed by the completing one in a loop,
    // such as an attack by idle.
    if (!figure->Play(NameOf(meAniType), mIsLoop) && !figure->Play("idle", mIsLoop)) return;
    if (!mIsLoop && meAniType_Complete != eAniType::none) figure->PlayNext(NameOf(meAniType_Complete), true);
    figure->Apply(); // so that the first picture is right
    figure->timeScale = PlaySpeed();
}

// ---- looks -------------------------------------------------------------------------------------------------------------

void SkeletonDisplay::SetSkin(const std::string& skin)
{
    const SkeletonData* data = Data();
    // An unknown skin becomes "default", so mSkin never names one that the data lacks, unless
    // "default" itself is missing. Data comes from the figure, so past the next check the figure
    // exists.
    UnitBaseObject::SetSkin(data && data->FindSkin(skin) >= 0 ? skin : "default");
    if (!data) return;
    Figure()->SetSkin(mSkin);
    Figure()->RestSlots();
}

void SkeletonDisplay::SetTimeScale(float timescale)
{
    Create_Obj();
    if (Skeleton* figure = Figure()) figure->timeScale = timescale;
}

// An earlier one ends, else a unit that comes back would go on vanishing.
void SkeletonDisplay::Fade(float from, float to, float time)
{
    Create_Obj();
    fade_.Stop();
    const Ref<Skeleton> figure = Figure();
    if (figure) fade_ = Tween::Value(Owner(), from, to, [figure](float alpha) { figure->color.a = alpha; }).Lasting(time);
}

Vector3 SkeletonDisplay::EffectPos(eEffectPos effectpos)
{
    const Vector3 place = Owner()->WorldPosition();
    Skeleton* figure = Figure();
    // A bone named like the position decides, moved from the figure's space into the world, with
    // the depth of the owner. Without such a bone, entire means the origin, bottom the place of
    // the unit itself if there is one, and the rest the owner's place.
    if (const auto bone = figure ? figure->BonePlace(NameOf(effectpos)) : std::nullopt)
    {
        const Vector2 found = Owner()->World().Point(*bone);
        return {found.x, found.y, place.z};
    }
    if (effectpos == eEffectPos::entire) return {};
    return effectpos == eEffectPos::bottom && UNITBASETARGET() ? UNITBASETARGET()->mPosition : place;
}

// ---- on the field ------------------------------------------------------------------------------------------------------

void SkeletonUnitObject::Init()
{
    SkeletonDisplay::Init();
    // Follows what really plays, so it also changes when the queued animation takes over. Names
    // outside eAniType give none.
    if (Skeleton* figure = Figure())
        figure->onStarted = [this](const std::string& name) { meCurAniType = ConstUtil::ToEnum(name, eAniType::none); };
}

float SkeletonUnitObject::PlaySpeed() const
{
    // Haste multiplies the battle's scale: 2 with a haste of 1.5 plays at 3. A view without a unit
    // counts as haste 1.
    return UnitBaseManager::Instance().TimeScales(UNITBASE()) * (UNITBASE() ? UNITBASE()->HASTE() : 1);
}

void SkeletonUnitObject::SetSpeed(float timescale)
{
    UnitBaseObject::SetSpeed(timescale);
    SetTimeScale(timescale);
}

int SkeletonUnitObject::FindSkin() const
{
    const SkeletonData* data = Data();
    const int found = data ? data->FindSkin(mSkin) : -1, plain = data ? data->FindSkin("default") : -1;
    if (found < 0 || found == plain) return 0;
    // Counts as if "default" were not in the list. With default, red and blue at 0, 1 and 2, blue
    // gives 1 and red gives 0. The default skin and an unknown one give 0 as well.
    return plain >= 0 && plain < found ? found - 1 : found;
}

// It reels back and reddens, on top of whatever it does: a hit never breaks off an attack.
void SkeletonUnitObject::Flinch(bool iscritical)
{
    constexpr float seconds = 0.25f, lean = 0.14f, red = 0.4f;
    const Ref<Skeleton> figure = Figure();
    if (!figure) return;
    // At strength 1 the lean is 0.14 and green and blue fall to 0.6; a critical hit starts at 1.5,
    // with 0.21 and 0.4. Strength runs down to 0, which restores both. Alpha is left alone, so a
    // Fade can run at the same time.
    const auto show = [figure](float strength) {
        figure->lean = lean * strength;
        figure->color.g = figure->color.b = 1 - red * strength;
    };
    // Two tweens would write the same lean and colour, so a new hit replaces the one before.
    flinch_.Stop();
    flinch_ = Tween::Value(Owner(), iscritical ? 1.5f : 1, 0, show)
                  .Lasting(seconds / UnitBaseManager::Instance().DivideTimeScales(UNITBASE()));
}

void SkeletonUnitObject::OnShow(float time)
{
    UnitBaseObject::OnShow(time);
    Fade(0.1f, 1, time);
}

void SkeletonUnitObject::OnHide(float time)
{
    UnitBaseObject::OnHide(time);
    Fade(1, 0, time);
}
