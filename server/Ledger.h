// The sign-ins and purchases that the platform has issued. It appends them to a file, one JSON object a line; the server only
// reads, and believes no token that does not stand there.
#pragma once

#include "base/Fields.h"

#include <functional>
#include <string>

class Ledger
{
public:
    struct Line
    {
        std::string kind; // guest, social or purchase
        std::string member_id, member_type, user_id;
        std::string brasktoken, access_token;
        std::string id; // of a product
        std::string purchase_token;

        FIELDS(kind, member_id, member_type, user_id, brasktoken, access_token, id, purchase_token)
    };

    explicit Ledger(std::string path) : path_(std::move(path)) {}
    bool Has(const std::function<bool(const Line&)>& fits) const;

private:
    std::string path_;
};
