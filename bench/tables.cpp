// Reading all design tables from their shipped copies, against the library's bare parsing of the same JSON.
// Finding a row by a key in a long table, against a short one.
#include "Bench.h"
#include "base/storage/Files.h"
#include "base/storage/Settings.h"
#include "tables/AllTables.h"
#include "tables/TableCipher.h"
#include "tables/heroes/BattleTables.h"

#include <nlohmann/json.hpp>

namespace
{
double Milliseconds(const auto& work)
{
    double best = 1e9; // the machine's other work only ever adds
    for (int i = 0; i < 20; i++) best = std::min(best, Bench::WorkOf(work));
    return best;
}

std::string ReadAll(const std::string& path) { return ReadWholeFile(path).value_or(""); }

// Builds a table whose keys are 0 to rows - 1 and returns the time of one search in it. The sum in
// found is used in the result, so the searches can't be left out as useless.
double NanosecondsToFind(int rows)
{
    std::string text = "[";
    for (int level = 0; level < rows; level++)
        text += std::string(level ? "," : "") + "{\"level\":" + std::to_string(level) +
            ",\"growth_hp\":1,\"growth_atk\":1,\"growth_def\":1}";
    monster_growth_statsLoader table;
    table.LoadAndCache(text + "]");
    int found = 0;
    const double time = Milliseconds([&] {
        // 7919 shares no factor with 100 or 100,000, so the keys jump about and yet reach every
        // row: among 100 rows they begin 0, 19, 38. The largest product, 99,999 * 7919, still fits
        // into an int.
        for (int i = 0; i < 100'000; i++) found += table.FindIndex("level_", i * 7919 % rows) >= 0;
    });
    // The time is in milliseconds for 100,000 searches, so 3 ms mean 30 ns for each.
    return found ? time * 10 : 0;
}
}

int main(int count, char** arguments)
{
    const std::string folder = count > 1 ? arguments[1] : "build/content";
    const std::string secret = Settings::Get("table_key");
    double reading = 0, parsing = 0;
    size_t bytes = 0;
    int rows = 0;
    for (const auto& table : MakeAllTables())
    {
        const std::string shipped = folder + "/JsonTableAES/" + table->TableFileName() + ".txt";
        const std::string json = DecipherTable(ReadAll(shipped), table->TableFileName(), secret).value_or("");
        // A file that is missing and one that can't be deciphered both end here as empty text.
        // Past this point the optional below has a value.
        if (json.empty())
        {
            std::printf("%s cannot be read; pack the content first\n", shipped.c_str());
            return 1;
        }
        // Deciphers again on purpose: reading the file and deciphering it belong to the measured
        // time, while the bare parsing below starts from finished text.
        reading += Milliseconds([&] { table->LoadAndCache(*DecipherTable(ReadAll(shipped), table->TableFileName(), secret)); });
        parsing += Milliseconds([&] { return nlohmann::json::parse(json); });
        bytes += json.size();
        rows += table->GetTotal();
    }
    std::printf("%d rows, %.1f MB\n", rows, double(bytes) / 1e6);
    Bench::AtMost("reading them, against bare parsing", reading / parsing, 2, "times");
    // A search that went through the rows one by one would take about 1000 times as long in the
    // long table, far above 5.
    Bench::AtMost("a row among 100,000, against one among 100", NanosecondsToFind(100'000) / NanosecondsToFind(100), 5, "times");
    return Bench::Verdict();
}
