// Every text in three languages, with the values that whoever shows it fills in.
#include "tools/check/Content.h"

#include "tables/TextTables.h"

#include <algorithm>
#include <cstring>
#include <fstream>

namespace
{
// The numbers of the values in a text: "{0} of {1}" has 0 and 1.
std::set<int> ValuesIn(const std::string& text)
{
    std::set<int> values;
    for (size_t open = text.find('{'); open != std::string::npos; open = text.find('{', open + 1))
    {
        // A doubled bracket stands for a plain one, so the second is skipped too. Otherwise the
        // number runs up to a colon or the closing bracket: "{2:000}" gives 2.
        if (text.compare(open, 2, "{{") == 0) open++;
        else if (const auto number = ReadInt(text.substr(open + 1, text.find_first_of(":}", open) - open - 1)))
            values.insert(*number);
    }
    return values;
}

// Numbers of six digits in a line of code. Other numbers of that size are written as 100'000.
std::vector<int> TextIdsIn(std::string_view line)
{
    std::vector<int> ids;
    // What stands behind two slashes is no code; without any, find gives npos and the line stays
    // whole.
    line = line.substr(0, line.find("//"));
    // These signs belong to a word, so that 100'000, #123456 and id_123456 come out longer than
    // six characters and are passed over.
    const auto isOfWord = [](unsigned char letter) { return std::isalnum(letter) || std::strchr("_.'#", letter); };
    for (auto begin = line.begin(); (begin = std::find_if(begin, line.end(), isOfWord)) != line.end();)
    {
        const auto end = std::find_if_not(begin, line.end(), isOfWord);
        // A word of six letters is no number and becomes 0, which the lower bound then drops along
        // with small numbers.
        if (const int id = end - begin == 6 ? ReadInt({begin, end}).value_or(0) : 0; id > 200'000) ids.push_back(id);
        begin = end;
    }
    return ids;
}

// Takes a number in the program's source as a sign that the text is shown. How many values it gets
// is not known from the number alone, so the text counts as shown with ten.
void CheckTextsOfCode(Content& content, const std::filesystem::path& sources)
{
    constexpr int AnyValues = 10;
    std::error_code failure;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(sources, failure))
    {
        std::ifstream file(entry.path());
        int number = 1;
        for (std::string line; std::getline(file, line); number++)
            for (const int id : TextIdsIn(line))
            {
                // emplace leaves an entry that is already there, so a count from texts.tsv wins
                // over this assumption.
                content.valuesOfText.emplace(id, AnyValues);
                if (!content.Table<string_tableData>().FindTable("id_", id))
                    content.complaints.Add({entry.path().lexically_normal().string(), number, ""},
                        "there is no text {0} (if it is another number, write it as {1}'{2:000})", id, id / 1000, id % 1000);
            }
    }
}
}

// The order matters: first the list and then the source fill valuesOfText, and only then is each
// text judged by it. A text in neither would seem to be shown without values.
void CheckTexts(Content& content, const std::filesystem::path& lists, const std::filesystem::path& sources)
{
    const string_tableLoader& texts = content.Table<string_tableData>();
    std::string missing;
    std::set<int> withValues; // texts that make no sense without their values
    const TabbedFile shown = ReadList(lists / "texts.tsv", content.complaints);
    for (const TabbedFile::Line& line : shown.lines)
        for (const std::string_view cell : Split(line.cells[1], ' '))
        {
            const int id = ReadInt(cell).value_or(0);
            const int values = ReadInt(line.cells[0]).value_or(0);
            // A text listed more than once keeps its largest count. For a new one the index makes
            // an entry of 0, which also marks it as shown.
            content.valuesOfText[id] = std::max(content.valuesOfText[id], values);
            // Only the list fills this set; the ten assumed for numbers in the source don't prove
            // that a text has a value to show.
            if (values > 0) withValues.insert(id);
            if (!texts.FindTable("id_", id)) missing += " " + std::string(cell);
        }
    if (!missing.empty())
        content.complaints.Add({"content/texts", 1, ""}, "the program shows texts that are not there:{0}", missing);
    CheckTextsOfCode(content, sources);

    for (const string_tableData& row : texts)
    {
        const std::pair<const char*, const std::optional<std::string>*> languages[] = {
            {"KR", &row.KR_}, {"EN", &row.EN_}, {"CH_T", &row.CH_T_}};
        // English is the measure for the other languages. If it is missing, wanted is empty, and a
        // translation with values is reported as well.
        const std::set<int> wanted = ValuesIn(row.EN_.value_or(""));
        const auto values = content.valuesOfText.find(row.id_);
        const int most = values == content.valuesOfText.end() ? 0 : values->second;
        for (const auto& [language, text] : languages)
        {
            if (text->value_or("").empty())
            {
                content.Complain(row, language, "text {0} is missing in this language", row.id_);
                continue;
            }
            const std::set<int> found = ValuesIn(**text);
            // Tries the text with ten ones as values. The chain ends at the first fault, so a text
            // gets at most one complaint for each language.
            if (!TryFormat(**text, std::vector<FormatArg>(10, FormatArg(1))))
                content.Complain(row, language, "text {0} has a broken place for a value", row.id_);
            else if (found != wanted) content.Complain(row, language, "text {0} has other values than in English", row.id_);
            else if (!found.empty() && *found.rbegin() >= most)
                content.Complain(
                    row, language, "text {0} asks for {{{1}}}, but is shown with {2} values", row.id_, *found.rbegin(), most);
            else if (found.empty() && withValues.contains(row.id_))
                content.Complain(row, language, "text {0} does not show its value; write {{0}} where it belongs", row.id_);
        }
    }

    // One empty language is enough for a complaint, and it is placed at KR whichever of them is
    // empty.
    for (const banned_string_tableData& row : content.Table<banned_string_tableData>())
        if (row.KR_.empty() || row.EN_.empty() || row.CH_T_.empty())
            content.Complain(row, "KR", "an empty word forbids nothing; name one in each language");
}
