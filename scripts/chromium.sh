#!/usr/bin/env bash
# Starts $CHROMIUM for tests without two pages of its own, for a list below the address bar, that come with
# each page: a sixth of all work. They are added to what Playwright leaves out, as only one such list counts.
exec "$CHROMIUM" "${@/#--disable-features=/--disable-features=WebUIOmniboxPopup,WebUIOmniboxAimPopup,}"
