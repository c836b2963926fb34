// A JSON file that a player must not lose: his account, or who he is. Beside it lies NAME.copy, which has reached the disk for
// certain and takes its place when it is damaged. Nothing damaged is written over: it is kept as NAME.damaged.
#pragma once

#include "base/Json.h"

#include <filesystem>
#include <functional>

class VitalFile
{
public:
    explicit VitalFile(std::filesystem::path path) : path_(std::move(path)) {}

    // The object in the file, else that in its copy. Null when neither is good; what the file held is lost then, if it Exists.
    Json Read(const std::function<bool(const Json&)>& isGood) const;
    bool Exists() const;
    void PutAside() const; // a file that is lost, so that a new one can begin

    // Writing the copy takes milliseconds: it is left as it is while it is younger than `copySeconds`.
    bool Write(std::string_view text, int copySeconds = 0) const;
    void Remove() const;

private:
    std::filesystem::path Copy() const { return path_.string() + ".copy"; }

    std::filesystem::path path_;
};
