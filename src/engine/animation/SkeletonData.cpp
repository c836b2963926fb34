/*
 * Turns the text of a skeleton into bones, slots, skins and animations, and works out from them
 * where bones and picture corners are at a given time. The constructor lets Reader take in line
 * after line and computes the places at rest afterwards, when no further line can move a bone. A
 * pose starts from the rest forms, lays the tracks over them and chains them into matrices in
 * Place; Shape makes corners of these. It all depends on parents standing before their children,
 * so that one pass is enough.
 */
#include "engine/animation/SkeletonData.h"

#include "engine/Resources.h"
#include "engine/TextLines.h"

#include <algorithm>

namespace
{
template<class List> int FindNamed(const List& list, std::string_view name)
{
    const auto found = std::find_if(list.begin(), list.end(), [name](const auto& each) { return each.name == name; });
    return found == list.end() ? -1 : int(found - list.begin());
}

// "size .8", "size .8 1.2", "turn 30", "alpha 0", "tint #ff8800" after the fixed words of a line.
bool ReadExtras(std::span<const std::string_view> words, BoneForm& form, float* alpha, Color* tint)
{
    const auto number = [&](size_t at, float& value) {
        const auto read = at < words.size() ? ReadFloat(words[at]) : std::nullopt;
        if (read) value = *read;
        return bool(read);
    };
    // Each round takes a word and its value. In "size .8 turn 30" no number follows the .8, so
    // tall becomes .8 too and turn is read in the next round. Where alpha or tint is null, that
    // word falls through to the last test and the line is refused.
    for (size_t i = 0; i < words.size(); i++)
    {
        const std::string_view word = words[i++];
        if (word == "turn" && number(i, form.turn)) continue;
        if (word == "alpha" && alpha && number(i, *alpha)) continue;
        if (word == "tint" && tint && i < words.size() && ReadValue(words[i], *tint)) continue;
        if (word != "size" || !number(i, form.wide)) return false;
        if (number(i + 1, form.tall)) i++;
        else form.tall = form.wide;
    }
    return true;
}
}

// Sizes first, then turns, then moves: with wide 2 and turn 90 the point (1, 0) comes to (0, 2)
// before x and y are added.
Matrix BoneForm::Placed() const
{
    const float angle = turn * Degree, sine = std::sin(angle), cosine = std::cos(angle);
    return {cosine * wide, sine * wide, -sine * tall, cosine * tall, x, y};
}

int SkeletonData::FindBone(std::string_view name) const { return FindNamed(bones, name); }
int SkeletonData::FindSlot(std::string_view name) const { return FindNamed(slots, name); }
int SkeletonData::FindSkin(std::string_view name) const { return FindNamed(skins, name); }

const SkeletonData::Animation* SkeletonData::FindAnimation(std::string_view name) const
{
    const int found = FindNamed(animations, name);
    return found < 0 ? nullptr : &animations[size_t(found)];
}

std::shared_ptr<const SkeletonData> SkeletonData::Load(std::string_view path) { return LoadShared<SkeletonData>(path); }

struct SkeletonData::Reader
{
    SkeletonData& data;
    int skin = -1, animation = -1; // to which indented lines belong

    bool AddBone(std::span<const std::string_view> words)
    {
        // The parent may be left out of the first bone, and of one that is only moved.
        const bool isNew = data.FindBone(words[1]) < 0;
        // A word that names no bone is taken for x. A new bone needs a parent that was read before
        // it, unless it is the first of all; this keeps parents ahead of their children.
        const int parent = words.size() > 2 ? data.FindBone(words[2]) : -1;
        const size_t at = parent < 0 ? 2 : 3;
        if (words.size() < at + 2 || (isNew && parent < 0 && !data.bones.empty())) return false;
        // A copy, so that a broken line leaves the bone as it was. A bone named again keeps its
        // old parent even if the line names another, and its turn and size unless the line gives
        // them.
        Bone bone = isNew ? Bone{std::string(words[1]), parent, {}, {}, {}} : data.bones[size_t(data.FindBone(words[1]))];
        const auto x = ReadFloat(words[at]), y = ReadFloat(words[at + 1]);
        if (!x || !y || !ReadExtras(words.subspan(at + 2), bone.rest, nullptr, nullptr)) return false;
        bone.rest.x = *x;
        bone.rest.y = *y;
        if (isNew) data.bones.push_back(std::move(bone));
        else data.bones[size_t(data.FindBone(words[1]))] = std::move(bone);
        return true;
    }

    bool AddSlot(std::span<const std::string_view> words)
    {
        Slot slot{std::string(words[1]), {}, 1};
        size_t next = 2;
        for (; next < words.size() && data.FindBone(words[next]) >= 0; next++) slot.bones.push_back(data.FindBone(words[next]));
        BoneForm none;
        if (slot.bones.empty() || data.FindSlot(slot.name) >= 0 || !ReadExtras(words.subspan(next), none, &slot.alpha, nullptr))
            return false;
        data.slots.push_back(std::move(slot));
        return true;
    }

    bool BeginSkin(std::string_view name)
    {
        animation = -1;
        skin = data.FindSkin(name);
        if (skin >= 0) return true;
        skin = int(data.skins.size());
        const int plain = data.FindSkin("default"); // what a skin leaves out looks as in the default one
        // Copies the default skin as it is by now; pictures that the default gets later do not
        // reach this skin.
        data.skins.push_back({std::string(name), plain < 0 ? std::vector<Picture>() : data.skins[size_t(plain)].pictures});
        return true;
    }

    bool AddPicture(std::span<const std::string_view> words)
    {
        const int slot = data.FindSlot(words[0]);
        if (slot < 0 || words.size() < 2) return false;
        Picture picture;
        if (words[1] != "none")
        {
            const auto x = words.size() > 3 ? ReadFloat(words[2]) : std::nullopt,
                       y = words.size() > 3 ? ReadFloat(words[3]) : std::nullopt;
            if (!x || !y || !ReadExtras(words.subspan(4), picture.form, nullptr, &picture.tint)) return false;
            picture.sprite = words[1];
            picture.form.x = *x;
            picture.form.y = *y;
        }
        auto& pictures = data.skins[size_t(skin)].pictures;
        // Slots may have been added since the skin was begun or copied, so the list grows before
        // it is indexed.
        pictures.resize(std::max(pictures.size(), data.slots.size()));
        pictures[size_t(slot)] = std::move(picture);
        return true;
    }

    bool BeginAnimation(std::span<const std::string_view> words)
    {
        skin = -1;
        const int found = FindNamed(data.animations, words[1]);
        animation = found < 0 ? int(data.animations.size()) : found;
        if (found < 0) data.animations.push_back({std::string(words[1]), 0, {}, {}});
        Animation& made = data.animations[size_t(animation)];
        if (words.size() == 2) return true;
        if (words.size() == 4 && words[2] == "is")
        {
            // Looked up only after the push_back, which may move the animations and leave an
            // earlier pointer dangling. The contents are copied now, so later lines for the other
            // animation do not reach this one.
            const Animation* other = data.FindAnimation(words[3]);
            if (!other) return false;
            made.duration = other->duration;
            made.tracks = other->tracks;
            made.events = other->events;
            return true;
        }
        const auto seconds = words.size() == 3 ? ReadFloat(words[2]) : std::nullopt;
        if (!seconds || *seconds <= 0) return false;
        // A new length for an animation that already has one starts it afresh. One begun without a
        // length keeps its tracks: "animation die" with tracks and a later "animation die 1.2"
        // make one animation.
        if (made.duration > 0) made.tracks.clear(), made.events.clear();
        made.duration = *seconds;
        return true;
    }

    bool AddTrack(std::span<const std::string_view> words)
    {
        static constexpr std::string_view properties[] = {"x", "y", "turn", "wide", "tall", "size", "alpha"};
        Animation& to = data.animations[size_t(animation)];
        if (words.size() < 3) return false;
        if (words[0] == "event")
        {
            const auto time = ReadFloat(words[2]);
            if (!time || *time < 0 || *time > to.duration) return false;
            const auto later =
                std::find_if(to.events.begin(), to.events.end(), [&](const Event& event) { return event.time > *time; });
            to.events.insert(later, {*time, std::string(words[1])});
            return true;
        }
        // The index in properties becomes the enum value, so both must keep the same order. An
        // unknown word gives 7, one past Alpha, and is refused below.
        const auto property =
            Track::Property(std::find(std::begin(properties), std::end(properties), words[1]) - std::begin(properties));
        const int target = property == Track::Alpha ? data.FindSlot(words[0]) : data.FindBone(words[0]);
        auto keys = Keys::Read(words.subspan(2));
        if (property > Track::Alpha || target < 0 || !keys) return false;
        to.tracks.push_back({property, target, std::move(*keys)});
        return true;
    }

    bool AddLike(const std::string& path)
    {
        // Static, because Load in ReadLike can bring in another Reader, and a list of its own
        // would begin empty.
        static std::vector<std::string> beingRead; // a skeleton that is like itself, also by way of others, would never end
        if (std::ranges::find(beingRead, path) != beingRead.end()) return false;
        beingRead.push_back(path);
        const bool isRead = ReadLike(path);
        beingRead.pop_back();
        return isRead;
    }

    bool ReadLike(const std::string& path)
    {
        // Empty data takes over the finished rig whole. Otherwise this same Reader goes through
        // the text, so its lines add to or change what is there, and its last skin or animation
        // heading stays open afterwards.
        if (data.bones.empty() && data.skins.empty() && data.animations.empty()) // a rig is read once for all its figures
        {
            const auto rig = Load(path);
            if (rig) data = *rig;
            return rig != nullptr;
        }
        const auto text = Resources::Text(path);
        if (text) Lines(*text, path);
        return bool(text);
    }

    bool Line(const TextLine& line)
    {
        const std::span<const std::string_view> words = line.words;
        if (words[0] == "like" && words.size() == 2) return AddLike("Skeletons/" + std::string(words[1]));
        if (words[0] == "bone" && words.size() > 1) return AddBone(words);
        if (words[0] == "slot" && words.size() > 1) return AddSlot(words);
        if (words[0] == "skin" && words.size() == 2) return BeginSkin(words[1]);
        if (words[0] == "animation" && words.size() > 1) return BeginAnimation(words);
        // Not a heading, so the line belongs to the skin or animation that is open. BeginSkin and
        // BeginAnimation each close the other, so at most one is; before the first heading the
        // line is refused.
        return skin >= 0 ? AddPicture(words) : animation >= 0 && AddTrack(words);
    }

    void Lines(std::string_view text, std::string_view name)
    {
        for (const TextLine& line : ReadLines(text, name))
            if (!Line(line)) line.Reject("a skeleton cannot have \"{0}\" so", line.words[0]);
    }
};

SkeletonData::SkeletonData(std::string_view text, std::string_view name)
{
    Reader{*this}.Lines(text, name);
    for (Bone& bone : bones)
    {
        bone.place = bone.parent < 0 ? bone.rest.Placed() : bones[size_t(bone.parent)].place * bone.rest.Placed();
        bone.unplace = bone.place.Inverse();
    }
    // Skeleton::Restart asks for this skin by name, so it must exist even if it shows nothing. The
    // resize after it gives each skin one picture for each slot, which makes a slot index valid in
    // all of them.
    if (FindSkin("default") < 0) skins.insert(skins.begin(), {"default", {}});
    for (Skin& skin : skins) skin.pictures.resize(slots.size());
}

void SkeletonPose::RestSlots(const SkeletonData& data)
{
    alphas.resize(data.slots.size());
    for (size_t i = 0; i < alphas.size(); i++) alphas[i] = data.slots[i].alpha;
}

void SkeletonPose::Rest(const SkeletonData& data)
{
    RestSlots(data);
    forms_.resize(data.bones.size());
    for (size_t i = 0; i < forms_.size(); i++) forms_[i] = data.bones[i].rest;
    Place(data);
}

void SkeletonPose::Apply(const SkeletonData& data, const SkeletonData::Animation& animation, float time)
{
    // Starts from rest each time, so nothing adds up over the frames and the time may jump. Moves
    // and turns are added, sizes multiplied, alpha replaced: a rest turn of 10 with a value of -2
    // gives 8, a rest width of .8 with 1.5 gives 1.2.
    RestSlots(data);
    forms_.resize(data.bones.size());
    for (size_t i = 0; i < forms_.size(); i++) forms_[i] = data.bones[i].rest;
    for (const auto& track : animation.tracks)
    {
        const float value = track.keys.At(time);
        if (track.property == SkeletonData::Track::Alpha)
        {
            alphas[size_t(track.target)] = value;
            continue;
        }
        BoneForm& form = forms_[size_t(track.target)];
        switch (track.property)
        {
        case SkeletonData::Track::X: form.x += value; break;
        case SkeletonData::Track::Y: form.y += value; break;
        case SkeletonData::Track::Turn: form.turn += value; break;
        case SkeletonData::Track::Wide: form.wide *= value; break;
        case SkeletonData::Track::Tall: form.tall *= value; break;
        default: form.wide *= value; form.tall *= value;
        }
    }
    Place(data);
}

void SkeletonPose::Place(const SkeletonData& data)
{
    bones.resize(data.bones.size());
    for (size_t i = 0; i < bones.size(); i++)
    {
        const int parent = data.bones[i].parent;
        bones[i] = parent < 0 ? forms_[i].Placed() : bones[size_t(parent)] * forms_[i].Placed();
    }
}

void SkeletonPose::Shape(
    const SkeletonData& data, size_t slot, const BoneForm& picture, Vector2 size, std::vector<Corner>& corners) const
{
    const std::vector<int>& chain = data.slots[slot].bones;
    const Matrix form = picture.Placed();
    const Vector2 half = size * 0.5f;
    if (chain.size() == 1)
    {
        const Matrix place = bones[size_t(chain[0])] * form;
        corners.push_back({place.Point({-half.x, half.y}), 0, 0});
        corners.push_back({place.Point({half.x, half.y}), 1, 0});
        corners.push_back({place.Point({half.x, -half.y}), 1, 1});
        corners.push_back({place.Point({-half.x, -half.y}), 0, 1});
        return;
    }

    // Each edge between two strips lies somewhere along the chain at rest. It follows the bone there, and near a joint it
    // follows both of its bones in part, so that the picture bends softly.
    const auto origin = [&](size_t bone) {
        return Vector2{data.bones[size_t(chain[bone])].place.x, data.bones[size_t(chain[bone])].place.y};
    };
    const Matrix rest = data.bones[size_t(chain[0])].place * form;
    const Vector2 start = origin(0), way = origin(chain.size() - 1) - start;
    const float length = std::max(way.Length(), 0.001f);
    const auto along = [&](Vector2 point) { return ((point.x - start.x) * way.x + (point.y - start.y) * way.y) / length; };
    // Strips divide the side that reaches farther along the chain: for an unturned picture of 40
    // by 100 on an upright chain that is the height.
    const bool isAcross = std::abs(rest.a * way.x + rest.b * way.y) * size.x > std::abs(rest.c * way.x + rest.d * way.y) * size.y;

    const auto place = [&](Vector2 point, size_t bone, float share) {
        const auto moved = [&](size_t each) {
            // unplace takes the point from its place at rest into the bone's own space, and the
            // pose's matrix brings it to where the bone is now. For a bone at rest the point comes
            // back unchanged.
            return (bones[size_t(chain[each])] * data.bones[size_t(chain[each])].unplace).Point(point);
        };
        return share <= 0 ? moved(bone - 1) : share >= 1 ? moved(bone) : moved(bone - 1) * (1 - share) + moved(bone) * share;
    };
    constexpr int Strips = 10;
    Corner before[2]{};
    for (int i = 0; i <= Strips; i++)
    {
        const float part = float(i) / Strips;
        Corner edge[2] = {{{}, 0, part}, {{}, 1, part}};
        if (isAcross) edge[0] = {{}, part, 1}, edge[1] = {{}, part, 0};
        const float at = along(rest.Point(isAcross ? Vector2{(part - 0.5f) * size.x, 0} : Vector2{0, (0.5f - part) * size.y}));
        // The loop goes on to the next joint once the edge is past the middle between the two. It
        // begins at 1, so that bone - 1 exists.
        size_t bone = 1;
        while (bone + 1 < chain.size() && at > (along(origin(bone)) + along(origin(bone + 1))) / 2) bone++;
        // The passage from one bone to the next reaches as far as soft on both sides of the joint.
        // With joints at 0 and 40 soft is 20: an edge at 20 follows the first bone alone, at 30 t
        // is .25 and the share about .16, at 40 it is half, and from 60 on the second bone has it
        // all.
        const float joint = along(origin(bone)), soft = std::max((joint - along(origin(bone - 1))) / 2, 0.001f);
        const float t = std::clamp((at - joint) / soft / 2 + 0.5f, 0.0f, 1.0f), share = t * t * (3 - 2 * t);
        for (Corner& corner : edge)
            corner.place = place(rest.Point({(corner.u - 0.5f) * size.x, (0.5f - corner.v) * size.y}), bone, share);
        // The first edge only fills before, so eleven edges make ten strips. edge[1] stands ahead
        // of edge[0] so that the four corners go round the strip instead of crossing it.
        if (i > 0) corners.insert(corners.end(), {before[0], before[1], edge[1], edge[0]});
        std::copy(edge, edge + 2, before);
    }
}
