import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { CConst } from '#platform/core/CConst';
import { isA, use } from '#platform/core/classes';
import { assets } from '#platform/resources/assets';
import { PreloadUtils } from '#scene/PreloadUtils';

const DEFEAT = 2;
/** The one page of the power advice that a defeat leaves out. */
const OTHER_ADVICE = 2;

/** What a defeat advises the player to do. */
export const advice = () =>
  use('Player')
    ?.playerStrong?.getStrongsByType(OTHER_ADVICE, true)
    .filter(({ display }) => display) ?? [];

const words = new PreloadUtils();
const urlOf = (name: string) => ConstD.getUIEffect(`${name}/${name}${CConst.JSON}`);

// A result goes by itself in a few seconds, so its pictures come before it: the words while one fights, and what else
// a defeat shows with the last blow.

App.addL(Events.sceneEntered, () => {
  const room = use('SceneManager')?.room;
  if (room && !isA(room, 'MainRoom')) words.preloadResource(['shenglijiesuan', 'shibaijiesuan'].map(urlOf));
});
App.addL(Events.sceneLeft, ({ scene }) => {
  if (!isA(scene, 'MainRoom')) words.unloadResource();
});

App.addL(Events.battleOver, ({ result }) => {
  if (result !== DEFEAT) return;
  for (const { funcId } of advice()) {
    const row = use('NewFunction')?.newFunctionCfg(funcId);
    for (const picture of [row?.icon, row?.titleRes])
      if (picture) assets.getAsset(ConstD.getOpenFunctionIcon(String(picture)), () => {}, words);
  }
});
