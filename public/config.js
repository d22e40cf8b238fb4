// The web service answers this address with the settings it shares with the page (see src/base/config.ts).
// This file is what a page without the service gets.
