// Reading all design tables from their shipped copies, against the library's bare parsing of the same JSON. Bar: 2.
// Finding a row by a key in a long table, against a short one. Bar: the same time.
#include "base/storage/Settings.h"
#include "tables/AllTables.h"
#include "tables/TableCipher.h"
#include "tables/heroes/BattleTables.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <fstream>
#include <sstream>

namespace
{
double Milliseconds(const auto& work)
{
    double best = 1e9; // the machine's other work only ever adds
    for (int i = 0; i < 20; i++)
    {
        const auto start = std::chrono::steady_clock::now();
        work();
        best = std::min(best, std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
    return best;
}

std::string ReadAll(const std::string& path)
{
    std::ifstream file(path, std::ios::binary);
    std::ostringstream text;
    text << file.rdbuf();
    return text.str();
}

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
        for (int i = 0; i < 100'000; i++) found += table.FindIndex("level_", i * 7919 % rows) >= 0;
    });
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
        if (json.empty())
        {
            std::printf("%s cannot be read; pack the content first\n", shipped.c_str());
            return 1;
        }
        reading += Milliseconds([&] { table->LoadAndCache(*DecipherTable(ReadAll(shipped), table->TableFileName(), secret)); });
        parsing += Milliseconds([&] { return nlohmann::json::parse(json); });
        bytes += json.size();
        rows += table->GetTotal();
    }
    std::printf("%d rows, %.1f MB\n", rows, double(bytes) / 1e6);
    std::printf("reading %.1f ms, bare parsing %.1f ms: %.2f (bar 2)\n", reading, parsing, reading / parsing);
    const double few = NanosecondsToFind(100), many = NanosecondsToFind(100'000);
    std::printf("a row by its key: %.0f ns among 100, %.0f ns among 100000\n", few, many);
}
