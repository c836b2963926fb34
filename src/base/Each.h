// EACH(M, a, b, c) writes M(a) M(b) M(c), for up to some 300 names.
#pragma once

#define EACH(M, ...) __VA_OPT__(EACH_MANY(EACH_ONE(M, __VA_ARGS__)))
#define EACH_ONE(M, first, ...) M(first) __VA_OPT__(EACH_AGAIN EACH_LATER(M, __VA_ARGS__))
#define EACH_AGAIN() EACH_ONE
#define EACH_LATER ()
#define EACH_MANY(...) EACH_4(EACH_4(EACH_4(EACH_4(__VA_ARGS__))))
#define EACH_4(...) EACH_3(EACH_3(EACH_3(EACH_3(__VA_ARGS__))))
#define EACH_3(...) EACH_2(EACH_2(EACH_2(EACH_2(__VA_ARGS__))))
#define EACH_2(...) EACH_1(EACH_1(EACH_1(EACH_1(__VA_ARGS__))))
#define EACH_1(...) __VA_ARGS__
