/*
 * Holds the error table against the names the server refuses with, which all need a row, and then
 * checks the code and the restart flag of each row.
 */
#include "tools/check/Content.h"

#include "rules/packets/ErrorNames.h"
#include "tables/RuleTables.h"

void CheckErrors(Content& content)
{
    const auto& errors = content.Table<error_codeData>();
    for (const std::string_view name : errorNames)
        if (!errors.FindTable("error_name_", name))
            content.Complain(errors.TableName(), "the server refuses with {0}, which has no row", std::string(name));
    for (const error_codeData& error : errors)
    {
        const std::string& name = error.error_name_;
        const bool isRestart = name.ends_with("braskfail") || name.ends_with("snsfail") || name == "session_invalid" ||
            name == "server_failure" || name == "account_lost";
        if (error.error_code_ < 11)
            content.Complain(error, "error_code", "{0} would be taken for a success; codes start at 11", error.error_code_);
        // The flag must agree with the name both ways: "session_invalid" with 0 draws a complaint,
        // and so does a name outside the list with 1.
        if ((error.move_start_ == 1) != isRestart)
            content.Complain(error, "move_start", "1 starts the game again: right for a lost sign-in, and only then");
    }
}
