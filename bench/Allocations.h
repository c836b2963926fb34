// Counts what a bench takes from the heap.
#pragma once

#include <cstdlib>
#include <new>

static thread_local size_t allocations = 0;
// Inlined, the compiler would take malloc and delete for a mismatch.
[[gnu::noinline]] void* operator new(size_t size)
{
    allocations++;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, size_t) noexcept { std::free(memory); }
