// From the program's start to its first picture, as a player waits for it.
#include <sys/resource.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <vector>

int main()
{
    using Clock = std::chrono::steady_clock;
    // Counts user and system time of children that have ended and been waited for. std::system
    // waits for its child, so the difference between two calls covers the runs in between.
    const auto work = [] {
        rusage usage;
        getrusage(RUSAGE_CHILDREN, &usage);
        return double(usage.ru_utime.tv_sec + usage.ru_stime.tv_sec) +
            double(usage.ru_utime.tv_usec + usage.ru_stime.tv_usec) * 1e-6;
    };
    std::vector<double> waits;
    const double before = work();
    for (int i = 0; i < 9; i++)
    {
        const auto begin = Clock::now();
        // SHOW must be a string literal, since the compiler joins it with the text behind it.
        if (std::system(SHOW " scene Boot >/dev/null 2>&1") != 0) return 1;
        waits.push_back(std::chrono::duration<double>(Clock::now() - begin).count());
    }
    // Sorted, so that the element at 9 / 2 = 4 is the median.
    std::sort(waits.begin(), waits.end());
    std::printf("start to the first picture: %.2f s (at most 0.5), of which the processor works %.2f s\n",
        waits[waits.size() / 2], (work() - before) / double(waits.size()));
}
