// The copies of a design table that are not enciphered, read when the prepared ones lack it: one that a developer may put into
// the user's folder to try other numbers, then the one shipped with the app.
#pragma once

#include <optional>
#include <string>
#include <string_view>

class JSONLoader;

namespace PlainTable
{
inline bool ISJSONRESOURCE = false; // true: every table is read from its shipped copy, whatever else there is

std::string TableResPathName(const JSONLoader& table);   // "JSONerror_code"
std::string TableAssetPathName(const JSONLoader& table); // "JsonResources/JSONerror_code"

std::optional<std::string> LoadJsonText(const JSONLoader& table);   // the shipped one
std::optional<std::string> LoadBinaryData(const JSONLoader& table); // the user's
void save_to_binary(const JSONLoader& table, std::string_view text);
void save_to_binary(const JSONLoader& table); // the shipped one becomes the user's
}
