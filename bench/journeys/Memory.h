#pragma once

// What the process holds at one moment, in megabytes.
struct Memory
{
    // ---- The game's
    double heap = 0; // Includes its libraries, the bench's player, and the stand-in server but for its books.
    double textures = 0; // Those on the device.
    double episodes = 0; // The episodes' share of these two: packed in their bundles, and on the device.

    // ---- The process as the system sees it, and what that has beside the game's
    double resident = 0;
    double driver = 0; // A driver in software: its heap, less the textures, and its code.
    double books = 0;  // The database of the stand-in server.
    double files = 0;  // Other code, and fonts, which the system can drop and read again.

    static Memory Now();
    static double OfGameNow(); // Quick enough for every frame.
    static double MostResident();

    double OfGame() const { return heap + textures; }
    // What the allocator adds and keeps for later, stacks, and what libraries have mapped themselves.
    double Rest() const { return resident - OfGame() - driver - books - files; }
};
