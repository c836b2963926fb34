// What all benches share: a clock, and one way to hold a figure against its bar. They run in the project's folder.
//
//     Bench::AtMost("a level more", Bench::Median(times), 4, "ms");
//     return Bench::Verdict();
#pragma once

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <fstream>
#include <string>
#include <unistd.h>
#include <vector>

namespace Bench
{
// Milliseconds that this thread has worked. Unlike the wall clock it hardly minds what else the machine does.
inline double Work()
{
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) * 1e-6;
}

double WorkOf(const auto& call)
{
    const double before = Work();
    call();
    return Work() - before;
}

inline double Megabytes() // of memory that the program holds
{
    double size = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> size >> resident;
    return resident * double(getpagesize()) / 1e6;
}

inline double Median(std::vector<double> values)
{
    std::ranges::sort(values);
    return values.at(values.size() / 2);
}

inline int misses = 0;

inline void AtMost(const std::string& what, double value, double bar, const char* unit)
{
    misses += !(value <= bar);
    std::printf("%-6s %-58s %9.3f %-5s (at most %g)\n", value <= bar ? "ok" : "MISSED", what.c_str(), value, unit, bar);
}

inline void AtLeast(const std::string& what, double value, double bar, const char* unit)
{
    misses += !(value >= bar);
    std::printf("%-6s %-58s %9.3f %-5s (at least %g)\n", value >= bar ? "ok" : "MISSED", what.c_str(), value, unit, bar);
}

// Ends the bench when it doesn't measure what it says: a refused request, for one, is quick.
inline void Require(bool isSo, const std::string& what)
{
    misses += !isSo;
    if (!isSo) std::printf("MISSED %s\n", what.c_str());
}

inline int Verdict() { return misses == 0 ? 0 : 1; } // for main to return
}
