// The answer to one request:
//
//     return Refuse("wronggold").With("cur_gold", account.gold);
//     return Accept().With("cur_gold", account.gold).With("cur_level", hero->lev);
//
// Values travel as texts; lists and records of the packet's reply are given as they are.
#pragma once

#include "base/DateTime.h"
#include "rules/packets/ErrorNames.h"
#include "rules/packets/Rewards.h"

#include <concepts>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Payout;

class Reply
{
public:
    explicit Reply(std::string_view error) : error_(error) {}

    template<class T>
    requires(std::integral<T> || std::is_enum_v<T>) Reply& With(std::string_view field, T value)
    {
        return With(field, std::to_string(int64_t(value)));
    }
    Reply& With(std::string_view field, bool value) { return With(field, value ? "1" : "0"); }
    Reply& With(std::string_view field, DateTime value) { return With(field, value.Text()); }
    Reply& With(std::string_view field, const char* value) { return With(field, std::string(value)); }
    template<class T>
    requires(fieldType<T>.kind != FieldType::Other && !std::integral<T> && !std::is_enum_v<T>) Reply& With(
        std::string_view field, T value)
    {
        given_.push_back({field, &fieldType<T>, std::make_shared<T>(std::move(value))});
        return *this;
    }

    Reply& With(const Payout& paid); // "asset" and "hero"
    template<class T>
    requires std::derived_from<T, recverror> Reply& With(const T& record) // all its fields
    {
        for (const Field& field : FieldsOf<T>())
        {
            const auto copy = std::make_shared<T>(record);
            given_.push_back({field.name, field.type, std::shared_ptr<const void>(copy, field.In(copy.get()))});
        }
        return *this;
    }

    std::string_view Error() const { return error_; } // "" when accepted

    // Puts everything into the packet's reply. A name that it lacks, or a value of another type, is a mistake of the server: it
    // is logged and left out.
    void Fill(recverror& reply, const FieldList& fields) const;

private:
    struct Given
    {
        std::string_view field;
        const FieldType* type;
        std::shared_ptr<const void> value;
    };

    std::string_view error_;
    std::vector<Given> given_;
};

int ErrorCode(std::string_view error); // as error_code has it; 0 when it does not

inline Reply Accept() { return Reply(""); }
inline Reply Refuse(ErrorName error) { return Reply(error.text); }
