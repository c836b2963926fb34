// Records in files: every field under its name, however deep, numbers as numbers. Reading believes nothing: what is missing or
// does not fit leaves its field as it was.
#pragma once

#include "base/fields.h"
#include "base/json.h"

std::string RecordText(const void* record, const FieldList& fields);
void LoadRecord(const Json& json, void* record, const FieldList& fields);
bool IsSameRecord(const void* one, const void* other, const FieldList& fields);

template<class T> std::string RecordText(const T& record) { return RecordText(&record, FieldsOf<T>()); }
template<class T> void LoadRecord(const Json& json, T& record) { LoadRecord(json, &record, FieldsOf<T>()); }
template<class T> bool IsSameRecord(const T& one, const T& other) { return IsSameRecord(&one, &other, FieldsOf<T>()); }
