// Plays the recipes of content/sounds and writes what is heard. Their forms stand at the top of instruments.txt, effects.txt
// and music.txt there.
#include "tools/pack/Steps.h"
#include "tools/pack/Synth.h"

#include "base/Text.h"

#include <algorithm>
#include <cmath>
#include <future>
#include <map>
#include <set>

namespace fs = std::filesystem;

namespace
{
using RecipeWords = std::vector<std::string_view>;

// The words are views into the line they are cut from and hold only as long as its text does. What
// follows // goes before the split, so a line with nothing but a comment gives no words, just like
// a blank one.
RecipeWords WordsOf(std::string_view line)
{
    RecipeWords words;
    if (const size_t comment = line.find("//"); comment != std::string_view::npos) line = line.substr(0, comment);
    for (std::string_view word : Split(line, ' '))
        if (word = Trim(word); !word.empty()) words.push_back(word);
    return words;
}

// The text is kept here because the words handed out point into it; whoever keeps a word for
// longer must copy it into a string, as the readers below do. line_ follows Each, so that a Fault
// raised while a line is read names that line.
class Recipes // reads a file of recipes line by line
{
public:
    Recipes(const Folders& folders, const char* name)
        : name_(std::string("content/sounds/") + name),
          text_(ReadFile(folders.content / "sounds" / name)),
          complaints_(*folders.complaints)
    {
    }

    // Blank lines are counted though they are not handed on, so that the numbers in complaints
    // match those in an editor. Only a space counts as indentation; a line that begins with a tab
    // is taken as unindented.
    template<class Use> void Each(Use use) // with the words of each line, and whether it is indented
    {
        line_ = 0;
        for (std::string_view line : Split(text_, '\n'))
        {
            line_++;
            if (const RecipeWords words = WordsOf(line); !words.empty()) use(words, line.starts_with(' '));
        }
    }
    template<class... Args> void Fault(std::string_view text, const Args&... args)
    {
        complaints_.Add({name_, line_, ""}, text, args...);
    }
    // Goes on with 0 after a fault, so that one run can report several mistakes.
    float Number(std::string_view word)
    {
        const auto number = ReadFloat(word);
        if (!number) Fault("\"{0}\" stands where a number should", word);
        return number.value_or(0);
    }

private:
    std::string name_, text_;
    Complaints& complaints_;
    int line_ = 0;
};

using Instruments = std::map<std::string, Instrument, std::less<>>;

// One line makes one instrument: its name, then words with their values. A later line with the
// same name replaces the earlier one.
Instruments ReadInstruments(const Folders& folders)
{
    Instruments all;
    Recipes recipes(folders, "instruments.txt");
    recipes.Each([&](const RecipeWords& words, bool) {
        Instrument made;
        // Points into `made`, and so must be built anew for each line.
        const std::map<std::string_view, float*> settings{{"attack", &made.attack}, {"decay", &made.decay},
            {"sustain", &made.sustain}, {"release", &made.release}, {"ring", &made.ring}, {"ratio", &made.ratio},
            {"fade", &made.fade}, {"vibrato", &made.vibrato}, {"spread", &made.spread}, {"bright", &made.bright},
            {"drop", &made.drop}, {"snap", &made.snap}, {"pan", &made.pan}, {"room", &made.room}, {"pitch", &made.pitch}};
        const std::map<std::string_view, Instrument::Kind> kinds{
            {"tone", Instrument::Tone}, {"string", Instrument::String}, {"noise", Instrument::Noise}, {"drum", Instrument::Drum}};
        for (size_t i = 1; i < words.size(); i++)
        {
            // A kind takes all numbers behind it as partials: in "tone 1 .5 .25 attack .01" the
            // loop takes three and stops before "attack". With no number there, the partials the
            // instrument began with stay.
            if (const auto kind = kinds.find(words[i]); kind != kinds.end())
            {
                made.kind = kind->second;
                std::vector<float> partials;
                for (; i + 1 < words.size() && ReadFloat(words[i + 1]); i++) partials.push_back(*ReadFloat(words[i + 1]));
                if (!partials.empty()) made.partials = partials;
                continue;
            }
            // This drops the whole instrument, since it is stored only at the end of the line;
            // strokes that name it are then reported as well.
            if (i + 1 == words.size()) return recipes.Fault("{0} has no value", words[i]);
            const float value = recipes.Number(words[i + 1]);
            if (words[i] == "octave") made.octave = int(value);
            else if (const auto setting = settings.find(words[i]); setting != settings.end()) *setting->second = value;
            else recipes.Fault("an instrument has no \"{0}\"", words[i]);
            i++;
        }
        // Instruments are made equally loud over one second, so that `loud` in a line means the same for all.
        const bool hasTone = made.kind == Instrument::Tone || made.kind == Instrument::String;
        // Tones and strings get their pitch from the notes, so a4 stands for all of them; noises
        // and drums are measured at their own pitch, the one that "x" plays.
        const double pitch = hasTone ? PitchOf("a4") : made.pitch;
        Recording recording(1.5, false);
        recording.Play(made, {0, 1, pitch, pitch, 1});
        // A loudest moment of 0.25 gives a `loud` of 4. The lower bound keeps a silent instrument
        // from dividing by zero.
        made.loud = 1 / std::max(recording.LoudestMoment(), 0.0001f);
        all[std::string(words[0])] = made;
    });
    return all;
}

// ---- effects -----------------------------------------------------------------------------------------------------------

struct Stroke // a line of an effect
{
    std::string instrument;
    std::vector<std::string> notes;
    // Times are in seconds. The first word of the notes sounds at `at`, each further one `step`
    // later; with a step of 0 they all start together.
    float at = 0, step = 0, length = 0.2f, loud = 1;
};

// Notes joined by + start together, c4>g4 slides from one pitch to the other, and x takes the
// instrument's own pitch. The first word that is no note ends the stroke, but what was played
// before it stays in the recording.
void PlayStroke(Recording& recording, const Instruments& instruments, const Stroke& stroke, Recipes& recipes)
{
    const auto instrument = instruments.find(stroke.instrument);
    if (instrument == instruments.end()) return recipes.Fault("there is no instrument \"{0}\"", stroke.instrument);
    double at = stroke.at;
    for (const std::string& group : stroke.notes)
    {
        for (std::string_view note : Split(group, '+'))
        {
            if (note == "x")
            {
                recording.Play(
                    instrument->second, {at, stroke.length, instrument->second.pitch, instrument->second.pitch, stroke.loud});
                continue;
            }
            const size_t slide = note.find('>');
            const double from = PitchOf(note.substr(0, slide)),
                         to = slide == std::string_view::npos ? from : PitchOf(note.substr(slide + 1));
            if (from <= 0 || to <= 0) return recipes.Fault("\"{0}\" is no note", note);
            recording.Play(instrument->second, {at, stroke.length, from, to, stroke.loud});
        }
        at += stroke.step;
    }
}

// Reads the whole file first and plays afterwards, since the length of a recording must be known
// before its first stroke. Sounds with faults are among the names too, so their files are not
// removed as gone.
std::set<std::string> PackEffects(const Folders& folders, const Instruments& instruments) // gives their names
{
    struct Effect
    {
        float loud = 1;
        std::vector<Stroke> strokes;
    };
    std::vector<std::pair<std::string, Effect>> effects;
    Recipes recipes(folders, "effects.txt");
    recipes.Each([&](const RecipeWords& words, bool isIndented) {
        if (!isIndented)
        {
            // Added even when the heading is wrong, so that the indented lines below it have a
            // sound to belong to and don't land in the one before.
            effects.push_back({std::string(words[0]), {}});
            if (words.size() == 3 && words[1] == "loud") effects.back().second.loud = recipes.Number(words[2]);
            else recipes.Fault("{0} is no sound: its name and how loud it is, \"{0} loud .3\", stand first", words[0]);
            return;
        }
        if (effects.empty()) return recipes.Fault("this line belongs to no sound");
        Stroke stroke;
        stroke.instrument = words[0];
        const std::map<std::string_view, float*> settings{
            {"at", &stroke.at}, {"step", &stroke.step}, {"length", &stroke.length}, {"loud", &stroke.loud}};
        for (size_t i = 1; i < words.size(); i++)
        {
            // Whatever is no setting is taken as a note here; only PlayStroke finds out whether it
            // is one.
            const auto setting = settings.find(words[i]);
            if (setting == settings.end()) stroke.notes.emplace_back(words[i]);
            else if (++i < words.size()) *setting->second = recipes.Number(words[i]);
        }
        effects.back().second.strokes.push_back(stroke);
    });
    std::set<std::string> names;
    for (const auto& [name, effect] : effects)
    {
        names.insert(name);
        double end = 0;
        for (const Stroke& stroke : effect.strokes)
        {
            const auto found = instruments.find(stroke.instrument);
            const double ringing =
                found == instruments.end() ? 0 : found->second.release + (found->second.room > 0.3f ? 0.7 : 0.25);
            // Three notes from 0.1 with a step of 0.1 and a length of 0.2, on an instrument with a
            // release of 0.3 and much room, end at 0.1 + 0.2 + 0.2 + 0.3 + 0.7 = 1.5 seconds. A
            // stroke without notes counts as one, or the unsigned subtraction would wrap around.
            end = std::max(
                end, stroke.at + stroke.step * double(std::max(stroke.notes.size(), size_t(1)) - 1) + stroke.length + ringing);
        }
        Recording recording(end + 0.05, false);
        for (const Stroke& stroke : effect.strokes) PlayStroke(recording, instruments, stroke, recipes);
        WriteFile(folders.packed / "Sounds" / (name + ".wav"), WaveFile(recording.Finish(effect.loud, false), false));
    }
    return names;
}

// ---- music -------------------------------------------------------------------------------------------------------------

// Half tones above the root, by the end of a chord's name.
const std::map<std::string_view, std::vector<int>> chordKinds{{"", {0, 4, 7}}, {"m", {0, 3, 7}}, {"7", {0, 4, 7, 10}},
    {"m7", {0, 3, 7, 10}}, {"maj7", {0, 4, 7, 11}}, {"sus4", {0, 5, 7}}, {"sus2", {0, 2, 7}}, {"dim", {0, 3, 6}},
    {"6", {0, 4, 7, 9}}, {"add9", {0, 4, 7, 14}}, {"5", {0, 7, 12}}};

struct Chord
{
    double root = 0; // pitch of the root in the third octave
    // Points into chordKinds, which is constant and outlives all chords.
    const std::vector<int>* tones = nullptr;

    // In a minor chord, {0, 3, 7}, number 4 has index 3 and so octave 1 and tone 0: the root an
    // octave up. Number 0 gives the last tone an octave down, the fifth below the root. Only one
    // octave below is reached, so the number must not be less than 1 minus the count of tones.
    double Tone(int number) const // 1 is the root; beyond the chord's last tone it goes on an octave higher
    {
        const int count = int(tones->size()), index = number - 1;
        const int octave = index >= 0 ? index / count : -1;
        return root * std::pow(2.0, octave + (*tones)[size_t(index - octave * count)] / 12.0);
    }
};

struct Track
{
    std::string instrument;
    float loud = 1;
    std::vector<std::vector<std::string>> bars; // fewer bars than the section has are repeated
};

struct Section
{
    std::vector<std::vector<Chord>> chords; // of each bar, which they share evenly
    std::vector<Track> tracks;
};

struct Piece
{
    std::string name;
    float tempo = 100, loud = 1, swing = 0;
    int beats = 4;
    std::map<std::string, Section, std::less<>> sections;
    // Names as written, which may repeat; they are looked up only once the whole file is read, so
    // "play" may stand before the sections it names.
    std::vector<std::string> order;

    // A tempo of 120 with 4 beats gives 60 / 120 * 4 = 2 seconds.
    double BarSeconds() const { return 60.0 / tempo * beats; }
};

class MusicReader
{
public:
    explicit MusicReader(const Folders& folders) : recipes_(folders, "music.txt") {}

    // Moves the pieces out, so a reader is good for one reading.
    std::vector<Piece> Read()
    {
        recipes_.Each([this](const RecipeWords& words, bool isIndented) { Line(words, isIndented); });
        return std::move(pieces_);
    }

private:
    void Line(const RecipeWords& words, bool isIndented)
    {
        if (!isIndented) return Begin(words);
        if (pieces_.empty()) return recipes_.Fault("this line belongs to no piece");
        Piece& piece = pieces_.back();
        if (words[0] == "play") return void(piece.order.assign(words.begin() + 1, words.end()));
        if (words[0] == "section" && words.size() > 1) return BeginSection(piece, words);
        if (!section_) return recipes_.Fault("a section must begin before {0}", words[0]);
        if (words[0] == "chords")
        {
            // A section made like another starts with the chords of its model; a line of its own
            // replaces them all.
            section_->chords.clear();
            for (size_t i = 1; i < words.size(); i++)
            {
                section_->chords.emplace_back();
                // One word is one bar: "am>f" gives a minor the first half and f major the second.
                for (std::string_view chord : Split(words[i], '>')) section_->chords.back().push_back(ReadChord(chord));
            }
            return;
        }
        ReadTrack(words);
    }

    void Begin(const RecipeWords& words)
    {
        pieces_.emplace_back();
        // Without this, a track written before the first section of this piece would go into the
        // last section of the piece before.
        section_ = nullptr;
        Piece& piece = pieces_.back();
        piece.name = words[0];
        for (size_t i = 1; i + 1 < words.size(); i += 2)
        {
            const float value = recipes_.Number(words[i + 1]);
            if (words[i] == "tempo") piece.tempo = value;
            else if (words[i] == "beats") piece.beats = int(value);
            else if (words[i] == "loud") piece.loud = value;
            else if (words[i] == "swing") piece.swing = value;
            else recipes_.Fault("a piece has no \"{0}\"", words[i]);
        }
    }

    // The model is copied as it stands at this line, chords and tracks alike, so later changes to
    // it don't reach the copy. "like" must come before the instruments to leave out, because it
    // overwrites whatever was there.
    void BeginSection(Piece& piece, const RecipeWords& words) // section B like A without flute drum
    {
        Section made;
        for (size_t i = 2; i < words.size(); i++)
        {
            if (words[i] == "like" && i + 1 < words.size())
            {
                const auto model = piece.sections.find(words[++i]);
                if (model == piece.sections.end()) recipes_.Fault("there is no section {0} before this one", words[i]);
                else made = model->second;
            }
            else if (words[i] != "without")
                std::erase_if(made.tracks, [&](const Track& track) { return track.instrument == words[i]; });
        }
        // The map keeps its sections in place when others are added, so the pointer holds while
        // the piece is read.
        section_ = &(piece.sections[std::string(words[1])] = std::move(made));
    }

    // "F#m7" splits into the root f#, looked up as f#3, and the kind "m7"; a b in second place is
    // read as a flat. After a fault a chord near c3 stands in, so each chord has a pitch above
    // zero and some tones.
    Chord ReadChord(std::string_view word)
    {
        const size_t root = word.size() > 1 && (word[1] == '#' || word[1] == 'b') ? 2 : 1;
        const auto kind = chordKinds.find(word.substr(root));
        const double pitch = PitchOf(ToLower(word.substr(0, root)) + "3");
        if (pitch > 0 && kind != chordKinds.end()) return {pitch, &kind->second};
        recipes_.Fault("\"{0}\" is no chord", word);
        return {130, &chordKinds.begin()->second};
    }

    void ReadTrack(const RecipeWords& words) // flute .5 | c5 - e5 . | g5 - - - |
    {
        Track track;
        track.instrument = words[0];
        size_t first = 1;
        // A number counts as loudness only when the first bar line follows it directly.
        if (words.size() > 1 && ReadFloat(words[1]) && words.size() > 2 && words[2] == "|")
            track.loud = *ReadFloat(words[first++]);
        for (size_t i = first; i < words.size(); i++)
        {
            if (words[i] == "|") track.bars.emplace_back();
            else if (!track.bars.empty()) track.bars.back().emplace_back(words[i]);
            else recipes_.Fault("the notes of {0} begin with |", words[0]);
        }
        // The | that closes the line has opened one more bar, which is taken away again.
        if (!track.bars.empty() && track.bars.back().empty()) track.bars.pop_back();
        // Goes from left to right, so several % in a row all end up with the last bar written out.
        // A % in the first bar has nothing to repeat and is left for CheckPiece to report.
        for (size_t i = 1; i < track.bars.size(); i++)
            if (track.bars[i][0] == "%") track.bars[i] = track.bars[i - 1];
        if (track.bars.empty()) return recipes_.Fault("{0} has nothing to play", words[0]);
        // The first line for an instrument replaces the track taken over from the model; a further
        // line for it in the same section adds a second track, so that one instrument can play two
        // parts.
        for (Track& there : section_->tracks)
            if (there.instrument == track.instrument && !wasAdded_.contains({section_, track.instrument}))
                return Replace(there, track);
        wasAdded_[{section_, track.instrument}] = true;
        section_->tracks.push_back(track);
    }

    void Replace(Track& there, const Track& track) // what the model section played
    {
        wasAdded_[{section_, track.instrument}] = true;
        there = track;
    }

    Recipes recipes_;
    std::vector<Piece> pieces_;
    Section* section_ = nullptr;
    // Holds the instruments that a section's own lines have given it, as opposed to those that
    // came with its model.
    std::map<std::pair<Section*, std::string>, bool> wasAdded_;
};

// How long the dashes that begin a bar go on with the last note of the bar before it.
double HeldOver(const Piece& piece, const Track& track, const Section& section, size_t bar)
{
    // Behind the last bar of a section nothing is held over, so notes don't reach into the section
    // played next.
    if (bar == section.chords.size()) return 0;
    const auto& cells = track.bars[bar % track.bars.size()];
    // With bars of 2 seconds, "- - e5 ." holds the note before it for 2 of 4 cells, 1 second more.
    // A bar of dashes alone holds it for that whole bar, but no further.
    const auto end = std::find_if(cells.begin(), cells.end(), [](const std::string& cell) { return cell != "-"; });
    return piece.BarSeconds() * double(end - cells.begin()) / double(cells.size());
}

void PlayBar(Recording& recording, const Piece& piece, const Instrument& instrument, const Track& track, const Section& section,
    size_t bar, double start)
{
    const auto& cells = track.bars[bar % track.bars.size()];
    const double cell = piece.BarSeconds() / double(cells.size());
    // Spreads the chords evenly over the cells: with 2 chords and 8 cells, cells 0 to 3 get the
    // first and 4 to 7 the second.
    const auto chordAt = [&](size_t at) { return &section.chords[bar][at * section.chords[bar].size() / cells.size()]; };
    // Begins as a rest, so dashes at the start of a bar strike nothing here: the note they prolong
    // was already given its full length in the bar before, by HeldOver.
    std::string_view struck = ".";
    for (size_t i = 0; i < cells.size(); i++)
    {
        if (cells[i] != "-") struck = cells[i];
        // A note goes on through the dashes behind it, but a tone of a chord is struck anew when the chord changes.
        const bool isOfChord = ReadInt(struck.substr(0, 1)).has_value(), isTogether = struck.find('+') != std::string_view::npos;
        const auto goesOn = [&](size_t at) {
            return cells[at] == "-" && (at == 0 || !isOfChord || chordAt(at) == chordAt(at - 1));
        };
        if (struck == "." || goesOn(i)) continue;
        size_t end = i + 1;
        while (end < cells.size() && goesOn(end)) end++;
        // Tones of a chord end with the bar, as the next bar brings a chord of its own; other
        // notes add the dashes that follow there.
        double seconds = cell * double(end - i);
        if (end == cells.size() && !isOfChord) seconds += HeldOver(piece, track, section, bar + 1);

        // In bars of 8 cells or more, each second cell comes late by the share `swing` of a cell:
        // with cells of 0.25 seconds and a swing of 0.2, cell 3 sounds at 0.8 instead of 0.75.
        const bool isOff = i % 2 == 1 && cells.size() >= 8;
        const double at = start + cell * (double(i) + (isOff ? piece.swing : 0));
        // With 8 cells and 4 beats, the even cells are strong. The bound keeps the remainder from
        // dividing by zero when a bar has fewer cells than beats.
        const bool isStrong = i % std::max<size_t>(1, cells.size() / size_t(piece.beats)) == 0;
        // Strokes differ a little, as with a person who plays, and in the same way in every build.
        const float touch = 0.92f + 0.08f * float(std::sin(double(i * 7 + bar * 13) * 1.7));
        for (std::string_view note : Split(struck, '+'))
        {
            double pitch = instrument.pitch;
            if (const auto tone = ReadInt(note))
            {
                // In a major, 1+3+5 gives 220, 277.2 and 329.6 Hertz, and the last is halved to
                // 164.8. The doubling ends only because no chord has a root of zero.
                pitch = chordAt(i)->Tone(*tone);
                // Tones struck together lie within an octave from e3: what two chords share stays where it is.
                while (isTogether && pitch >= 329) pitch /= 2;
                while (isTogether && pitch < 164) pitch *= 2;
            }
            else if (note != "x" && note != "X") pitch = PitchOf(note);
            // A small x is a softer stroke than a big X; both sound at the instrument's own pitch.
            const float loud = track.loud * touch * (isStrong ? 1.0f : 0.85f) * (note == "x" ? 0.7f : 1);
            recording.Play(instrument, {at, seconds * 0.96, pitch, pitch, loud});
        }
    }
}

// Runs on a thread of its own beside other pieces, so it reports nothing: unknown sections and
// instruments are passed over here, and CheckPiece has complained about them before. A piece
// without bars writes no file.
void PackPiece(const Folders& folders, const Instruments& instruments, const Piece& piece)
{
    size_t bars = 0;
    for (const std::string& name : piece.order)
        if (const auto section = piece.sections.find(name); section != piece.sections.end())
            bars += section->second.chords.size();
    if (bars == 0) return;
    // Made as a loop, so what rings beyond the last bar is heard at the beginning. Both passes
    // over the order skip the same names, or the length would not fit the bars played.
    Recording recording(piece.BarSeconds() * double(bars), true);
    double start = 0;
    for (const std::string& name : piece.order)
    {
        const auto found = piece.sections.find(name);
        if (found == piece.sections.end()) continue;
        for (size_t bar = 0; bar < found->second.chords.size(); bar++, start += piece.BarSeconds())
            for (const Track& track : found->second.tracks)
                if (const auto instrument = instruments.find(track.instrument); instrument != instruments.end())
                    PlayBar(recording, piece, instrument->second, track, found->second, bar, start);
    }
    WriteFile(folders.packed / "Sounds" / (piece.name + ".wav"), WaveFile(recording.Finish(piece.loud, true), true));
}

// Looks at all sections, even those that are not played. The lines are no longer known here, so
// complaints give the name of the piece instead.
void CheckPiece(const Folders& folders, const Instruments& instruments, const Piece& piece)
{
    const auto fault = [&](std::string_view text, const std::string& what) {
        folders.complaints->Add({"content/sounds/music.txt", 0, piece.name}, text, what);
    };
    if (piece.order.empty()) fault("nothing says which sections are played{0}", "");
    for (const std::string& name : piece.order)
        if (!piece.sections.contains(name)) fault("there is no section {0}", name);
    for (const auto& [name, section] : piece.sections)
        for (const Track& track : section.tracks)
        {
            if (!instruments.contains(track.instrument)) fault("there is no instrument {0}", track.instrument);
            for (const auto& bar : track.bars)
                for (const std::string& cell : bar)
                    for (std::string_view note : Split(cell, '+'))
                        if (note != "." && note != "-" && note != "x" && note != "X" && !ReadInt(note) && PitchOf(note) <= 0)
                            fault("\"{0}\" is no note", std::string(note));
        }
}
}

void PackSounds(const Folders& folders)
{
    const Due due(folders, "sounds", {folders.content / "sounds"});
    if (!due) return;
    // Comes first because effects and music both take their instruments, with the loudness
    // measured, from here.
    const Instruments instruments = ReadInstruments(folders);
    std::set<std::string> names = PackEffects(folders, instruments);
    const std::vector<Piece> pieces = MusicReader(folders).Read();
    // Declared after the instruments and pieces that the threads refer to, so it is destroyed
    // before them; futures from std::async wait for their threads then, even if something throws.
    std::vector<std::future<void>> playing; // each piece takes a second or two
    for (const Piece& piece : pieces)
    {
        names.insert(piece.name);
        CheckPiece(folders, instruments, piece);
        playing.push_back(std::async(std::launch::async, [&] { PackPiece(folders, instruments, piece); }));
    }
    for (std::future<void>& piece : playing) piece.get(); // throws what the piece has thrown
    // Reached only when all pieces were written, and with the names of effects and pieces
    // together, as they share the folder.
    RemoveGone(folders.packed / "Sounds", [&](const std::string& file) { return names.contains(fs::path(file).stem()); });
}
