// The hooks through which the lines of the download list go. They are kept in plain text.
#pragma once

#include <string_view>

namespace SecurityManager
{
template<class Data> Data Encrypt(std::string_view, Data data) { return data; }
template<class Data> Data Decrypt(std::string_view, Data data) { return data; }
}
