// Every figure that is built by hand, by the name under which the client asks for it.
import { FIGHT } from './fight.mjs';
import { GAMES } from './games.mjs';
import { HEROES } from './heroes.mjs';
import { HOME } from './home.mjs';
import { MAP } from './map.mjs';
import { ORBS } from './orbs.mjs';
import { STORY } from './story.mjs';
import { THINGS_SHOWN } from './things.mjs';
import { TITLE } from './title.mjs';

export const SHOWS = {
  ...FIGHT,
  ...HEROES,
  ...THINGS_SHOWN,
  ...MAP,
  ...GAMES,
  ...TITLE,
  ...STORY,
  ...ORBS,
  ...HOME,
};
