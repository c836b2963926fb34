// Puts a figure together: the rig says which slot shows which column of a figure's row, and where.
#pragma once

#include "tools/pack/FigureArt.h"

#include <map>
#include <string>

using FigureRow = std::map<std::string, std::string, std::less<>>; // column and cell
std::string Cell(const FigureRow& row, std::string_view column);   // "" when there is none

// A rig's file up to its line "dress" is the skeleton that all its figures share. Below it each line is a slot, what it shows
// and where its joint sits:
//
//     leg   $feet|boot  0 0  size 1.2  turn 10
//     face  $face|eyes  0 0  gaze
//     prop  $weapon     0 0  upright -30
//
// "$feet" stands for a column of the row, with what comes instead when that is empty. "gaze" sits where the figure's picture has
// its face; "upright" turns the things that do not lean in the hand; "mirrored" is the other of a pair. A cell may end with
// changes of its own: "cape at 0 12 size 1.2". A rig that is like another may name that one's slots again.
struct Rig
{
    std::string shared, dress;
    static Rig Read(const Folders& folders, const std::string& name,
        int depth = 0); // depth: how many skeletons that are like each other led here
};

std::string WithoutChanges(const std::string& cell); // "cape"

// The skeleton of one figure: "like two-legged", its own bones, and what its slots show.
std::string Dressed(const FigureRow& row, const Rig& rig, FigureArt& art);
