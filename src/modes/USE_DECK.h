// Which of the two fought modes a deck, or a pause, belongs to.
#pragma once

enum class USE_DECK
{
    CATACOMB,
    DARKCRACK
};
