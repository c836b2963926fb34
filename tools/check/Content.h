// The authored content as the rules of the check see it: typed rows that know where they were written, and questions about
// what else there is.
#pragma once

#include "tools/content/Authored.h"

#include <map>
#include <set>

class Content
{
public:
    Content(const std::filesystem::path& authored, const std::filesystem::path& packed);

    Complaints complaints;

    template<class Row> const TableLoader<Row>& Table() const
    {
        return static_cast<const TableLoader<Row>&>(*Named(TypeName<Row>()).type);
    }
    const std::vector<AuthoredTable>& Tables() const { return tables_; }
    const AuthoredTable& Named(std::string_view name) const; // the table's or its record's; std::logic_error for another

    // About a row of a table, and one of its columns by the key: Complain(hero, "health", "{0} is too much", hero.health_).
    template<class Row, class... Args>
    void Complain(const Row& row, std::string_view column, std::string_view format, const Args&... args)
    {
        const int index = int(&row - &Table<Row>().Get(0));
        complaints.Add(Named(TypeName<Row>()).PlaceOf(index, column), format, args...);
    }
    // About a table as a whole.
    template<class... Args> void Complain(const std::string& table, std::string_view format, const Args&... args)
    {
        complaints.Add({"content/tables/" + table + ".tsv", 1, ""}, format, args...);
    }

    bool HasSprite(const std::string& atlas, const std::string& sprite) const;
    bool HasTemplate(const std::string& path) const;      // without regard to case
    bool HasTemplateNamed(const std::string& name) const; // in whatever folder
    bool HasSound(const std::string& name) const;

    std::map<int, int> valuesOfText; // for each text that is shown: how many values are filled in

private:
    std::vector<AuthoredTable> tables_;
    std::map<std::string, std::set<std::string>> sprites_; // by atlas
    std::set<std::string> templates_;
    std::set<std::string> sounds_;
};

// The rules, by subject.
void CheckReferences(Content& content); // every cell that names something
void CheckKeys(Content& content);
void CheckAskedRows(Content& content, const std::filesystem::path& lists); // what the program looks for
void CheckTexts(Content& content, const std::filesystem::path& lists, const std::filesystem::path& sources);
void CheckHeroes(Content& content);
void CheckStages(Content& content);
void CheckModes(Content& content);
void CheckOffers(Content& content); // shop, quests, rewards, albums, taming
void CheckErrors(Content& content);
void CheckSounds(Content& content);
void CheckTutorials(Content& content); // while the engine is open
void CheckStart(Content& content, const std::filesystem::path& packed);
void CheckTemplates(Content& content, const std::filesystem::path& authored, const std::filesystem::path& packed);

// A list of the check's own. std::logic_error when it is not there, and for a line without all its cells.
TabbedFile ReadList(const std::filesystem::path& path, Complaints& complaints);

// A reward: "10001=500,10003=20*maxstage". What cannot be read is left out; `problem` then says why.
struct RewardEntry
{
    int id = 0, count = 1;
    bool isByStage = false;
};
std::vector<RewardEntry> ReadReward(std::string_view text, std::string& problem);
