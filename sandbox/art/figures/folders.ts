import { cast } from './cast';
import { film } from './effects/effect';
import { effect, screenEffect } from './effects/effects';
import { headStand, placeScene } from './effects/props';
import type { Figure } from './motion/figure';
import type { FolderName } from './names';

/**
 * Returns a figure with only some actions of another figure. `names` contains the new name and the old name of each
 * action.
 */
const chosen = ({ finish, actions }: Figure, names: Readonly<Record<string, string>>): Figure => ({
  sheets: 'one',
  finish,
  actions: Object.fromEntries(Object.entries(names).map(([name, own]) => [name, actions[own]])),
});

/** Functions that create the figure for the name of an animation folder. The key is the parent folder. */
export const FOLDERS: Readonly<Record<string, (name: FolderName) => Figure>> = {
  /**
   * The folder "three" belongs to the war of three camps, where players are shown as a portrait in a frame with their
   * name below.
   */
  hero(name) {
    if (name.text !== 'three') return cast(name);
    const act = film(headStand, { D_HPSite: [0, 68] });
    return { sheets: 'one', finish: { rim: 0.3, shade: 0.2, line: 0.6 }, actions: { C_idle: () => act } };
  },
  fashion: name => cast(name),
  /**
   * Some people are stored in the folder for effects: the characters that windows show, and the people of the home
   * city.
   */
  effect(name) {
    if (name.says('peri')) return chosen(cast(name, 1.75), { [name.text]: 'C_idle', idle: 'C_idle' });
    if (name.says('stoic')) return chosen(cast(name, 1.05), { idle: 'C_idle' });
    return name.says('npc') ? chosen(cast(name), { idle: 'C_idle' }) : effect(name);
  },

  /** Large figures in windows. The figures on the screen for creating a character are the largest. */
  animator(name) {
    const scale = name.says('zj') ? 2.8 : name.says('boss lord') ? 1.2 : 2;
    return chosen(cast(name, scale), { idle: 'C_idle', C_idle: 'C_idle' });
  },

  node(name) {
    const act = film(placeScene(name.number, name.number), {
      P_look: [58, -18],
      P_collection: [0, 22],
      P_player1: [0, -46],
    });
    return { sheets: 'one', finish: { rim: 0.4, shade: 0.25, line: 0.7 }, actions: { C_idle: () => act } };
  },

  'ui/effect'(name) {
    if (name.says('npc')) return chosen(cast(name), { idle: 'C_idle', [name.text]: 'C_idle' });
    if (name.says('bianshen')) return chosen(cast(name), { C_idle: 'C_idle', SP_skill: 'C_skill3' });
    return screenEffect(name);
  },
};
