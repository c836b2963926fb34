/*
 * Runs queued tasks one after another on a thread that is started when work comes and ends when
 * the queue is empty. The queue and the running flag are shared under one lock.
 */
#include "engine/system/Errands.h"

#include <deque>
#include <mutex>

namespace
{
std::mutex errandsLock;
std::deque<std::packaged_task<void()>> errands;
bool isRunningErrands = false;
std::future<void> runner; // there only while there is something to do

void RunErrands()
{
    std::unique_lock guard(errandsLock);
    while (!errands.empty())
    {
        auto errand = std::move(errands.front());
        errands.pop_front();
        // The lock is free while the errand runs, so Add and AreDone need not wait for it.
        guard.unlock();
        errand();
        guard.lock();
    }
    isRunningErrands = false;
}
}

void Errands::Add(std::packaged_task<void()> errand)
{
    const std::lock_guard guard(errandsLock);
    errands.push_back(std::move(errand));
    // Assigning waits for the thread before this one. That can't lock up: the flag is false, so
    // that thread has already let go of the lock for the last time.
    if (!isRunningErrands) runner = std::async(std::launch::async, RunErrands);
    isRunningErrands = true;
}

bool Errands::AreDone()
{
    const std::lock_guard guard(errandsLock);
    return !isRunningErrands;
}

void Errands::Finish()
{
    if (runner.valid()) runner.get();
}
