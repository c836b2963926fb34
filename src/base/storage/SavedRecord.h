// Records in files: every field under its name, however deep, numbers as numbers. Reading believes nothing: what is missing or
// doesn't fit leaves its field as it was.
#pragma once

#include "base/Fields.h"
#include "base/Json.h"

std::string ValueText(const FieldType& type, const void* value);      // of a record, a list or any other field
bool LoadValue(const Json& json, const FieldType& type, void* value); // false when it is something else

std::string RecordText(const void* record, const FieldList& fields);
void LoadRecord(const Json& json, void* record, const FieldList& fields);
bool IsSameRecord(const void* one, const void* other, const FieldList& fields);

template<class T> std::string RecordText(const T& record) { return RecordText(&record, FieldsOf<T>()); }
template<class T> void LoadRecord(const Json& json, T& record) { LoadRecord(json, &record, FieldsOf<T>()); }
template<class T> bool IsSameRecord(const T& one, const T& other) { return IsSameRecord(&one, &other, FieldsOf<T>()); }
