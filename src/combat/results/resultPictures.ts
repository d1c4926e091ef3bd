import { ConstD } from '#data/ConstD';
import { Outcome } from '#data/scenes';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { CConst } from '#platform/core/CConst';
import { isA } from '#platform/core/classes';
import { assets } from '#platform/resources/assets';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { PreloadUtils } from '#scene/PreloadUtils';
import { SceneManager } from '#scene/SceneManager';

/** Page type of the advice on gaining experience, which isn't shown after a defeat. */
const EXPERIENCE_ADVICE = 2;

/** Returns the advice to show after a defeat. */
export const advice = () =>
  Player.in?.playerStrong?.getStrongsByType(EXPERIENCE_ADVICE, true).filter(({ display }) => display) ?? [];

const titles = new PreloadUtils();
const urlOf = (name: string) => ConstD.getUIEffect(`${name}/${name}${CConst.JSON}`);

// Loads the pictures of the result window in advance, because the window closes after a few seconds. The
// title animations are loaded when the fight begins. The pictures for the advice are loaded after a defeat.

App.addL(Events.sceneEntered, () => {
  const room = SceneManager.in.room;
  if (room && !isA(room, 'MainRoom')) titles.preloadResource(['shenglijiesuan', 'shibaijiesuan'].map(urlOf));
});
App.addL(Events.sceneLeft, ({ scene }) => {
  if (!isA(scene, 'MainRoom')) titles.unloadResource();
});

App.addL(Events.battleOver, ({ result }) => {
  if (result !== Outcome.DEFEAT) return;
  for (const { funcId } of advice()) {
    const row = NewFunction.newFunctionCfg(funcId);
    for (const picture of [row?.icon, row?.titleRes])
      if (picture) assets.getAsset(ConstD.getOpenFunctionIcon(String(picture)), () => {}, titles);
  }
});
