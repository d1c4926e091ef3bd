/*
 * Serves a page for developers and the two sets of data behind it. The lists come from tables
 * alone, while the state is read from the world anew on each request, so changes in the game show
 * up at the next one.
 */
import { DateUtils } from '#platform/core/DateUtils';
import { rounds } from '../content/stages';
import { now } from './clock';
import { serve } from './core/area';
import { setting } from './developer';
import { isOpenFor } from './functions';
import html from './panel.html?raw';
import { rowOf, rowsOf } from './tables';

// Page for developers, and the data that it shows

serve('/sandbox', () => html);

serve('/sandbox/lists', () => ({
  items: rowsOf('ItemData').map(({ id, name, color, icon }) => ({ id, name, color, icon })),
  money: rowsOf('MoneyListData').map(({ id, note }) => ({ id, name: note })),
  rounds: rounds.map(({ id }) => {
    // Each round needs a row in `CopyData`; without one, this line throws and the whole request
    // fails.
    const { serialNumber, sectionId } = rowOf('CopyData', id)!;
    return { id, name: `${serialNumber} · ${rowOf('MainChapterData', sectionId)?.section}` };
  }),
  schedules: rowsOf('CycleData').map(({ id, desc }) => ({ id, name: `${desc} (${id})` })),
  functions: rowsOf('OpenFunctionData').map(({ id, name }) => ({ id, name })),
}));

serve('/sandbox/state', (_, world) => ({
  ...setting({ world }),
  refusals: world.refusals,
  time: DateUtils.formatTime(now(world)),
  players: world.players.map(player => {
    // `money` follows the row order of `MoneyListData`, as does `money` in the lists, so equal
    // positions mean the same currency. `open` is only a count.
    const { name, level, vipLevel } = player.props;
    return {
      rid: player.character.rid,
      account: player.character.account,
      name,
      level,
      vipLevel,
      money: rowsOf('MoneyListData').map(({ propName }) => player.props[propName as 'gold']),
      open: rowsOf('OpenFunctionData').filter(({ id }) => isOpenFor(player, id)).length,
    };
  }),
}));
