/*
 * Looks up the number of an error and copies the values of a Reply into the packet's record by
 * field name.
 */
#include "server/Reply.h"

#include "base/Log.h"
#include "tables/JsonTableMgr.h"
#include "tables/RuleTables.h"

int ErrorCode(std::string_view error)
{
    const error_codeData* row = JsonTableMgr::Instance().ErrorCodeTable().FindTable("error_name_", error);
    return row ? row->error_code_ : 0;
}

void Reply::Fill(recverror& reply, const FieldList& fields) const
{
    size_t next = 0;
    for (const Given& given : given_)
    {
        const Field* field = fields.Find(given.field, next);
        // The copy goes through untyped pointers, so only the very same type may pass. The next
        // search starts behind this field: after index 3 at 4.
        if (field && field->type == given.type)
        {
            given.type->copy(field->In(&reply), given.value.get());
            next = size_t(field - &fields.All().front()) + 1;
        }
        else LogError("The reply has no such field \"{0}\"; it goes out without it", given.field);
    }
}
