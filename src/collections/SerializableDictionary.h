// A hash map that writes itself as XML and reads itself back: <item><key>1</key><value>"oak"</value></item>.
#pragma once

#include "base/OrderedMap.h"
#include "foundation/storage/Serializers.h"

#include <pugixml.hpp>

#include <stdexcept>

template<class TKey, class TValue> class SerializableDictionary : public OrderedMap<TKey, TValue>
{
public:
    void WriteXml(pugi::xml_node writer) const
    {
        for (const auto& [key, value] : *this)
        {
            pugi::xml_node item = writer.append_child("item");
            item.append_child("key").text().set(Serializers::Write(fieldType<TKey>, &key).c_str());
            item.append_child("value").text().set(Serializers::Write(fieldType<TValue>, &value).c_str());
        }
    }

    // Adds the entries to those that are there. std::invalid_argument at the first one that can't be read or whose key the map
    // has already.
    void ReadXml(pugi::xml_node reader)
    {
        for (const pugi::xml_node item : reader.children())
        {
            TKey key{};
            TValue value{};
            const bool isRead = std::string_view(item.name()) == "item" &&
                Serializers::Read(fieldType<TKey>, item.child_value("key"), &key) &&
                Serializers::Read(fieldType<TValue>, item.child_value("value"), &value);
            if (!isRead || !this->Add(key, std::move(value)))
                throw std::invalid_argument("an entry that can't be read, or that is there already");
        }
    }
};
