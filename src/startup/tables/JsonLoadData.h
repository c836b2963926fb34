// One design table on its way into the game: as it was shipped, kept from an earlier download or just downloaded, and, once
// deciphered, as JSON.
#pragma once

#include "base/Json.h"

#include <string>
#include <string_view>

class JsonLoadData
{
public:
    std::string mName;    // "JSONhero_table"
    std::string mEncrypt; // as it came; "" when there is none
    std::string mData;    // JSON, once it is deciphered

    static JsonLoadData Load_To_Resource(std::string_view name); // as it was shipped
    static JsonLoadData Load_To_Binary(std::string_view name);   // from an earlier download
    static JsonLoadData Downloaded(std::string_view name, std::string text);

    int VERSION() const; // 0 when there is none
    bool DecryptData();  // false when the text is damaged or was made with another key
    bool IsData() const { return !mData.empty(); }
    Json GetJsonList() const;    // the rows; null when the text holds none
    void Save_To_Binary() const; // for the next starts
};
