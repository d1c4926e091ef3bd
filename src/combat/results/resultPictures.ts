import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { CConst } from '#platform/core/CConst';
import { use } from '#platform/core/classes';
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

const word = new PreloadUtils();

/** They come while the last blow still shows: a result goes by itself in a few seconds. */
App.addL(Events.battleOver, ({ result }) => {
  const name = result === DEFEAT ? 'shibaijiesuan' : 'shenglijiesuan';
  word.preloadResource([ConstD.getUIEffect(`${name}/${name}${CConst.JSON}`)]);
  if (result !== DEFEAT) return;
  for (const { funcId } of advice()) {
    const row = use('NewFunction')?.newFunctionCfg(funcId);
    for (const picture of [row?.icon, row?.titleRes])
      if (picture) assets.getAsset(ConstD.getOpenFunctionIcon(String(picture)), () => {}, word);
  }
});
