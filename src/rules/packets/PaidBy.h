// How a boost or a gift is paid for, as it travels in a request's `how`.
#pragma once

enum class PaidBy
{
    Diamonds = 1,
    Advert = 2,
    Tutorial = 5 // its gift: free, once
};
