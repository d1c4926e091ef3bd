import { classes, use } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { SoundUtils } from '#ui/SoundUtils';
import type { BattleResultViewSkin } from '../skins';
import type { BattleResult } from './ResultPanel';

const WANTED = 116;
const CROSS_BOSS = 107;

/** Window with the result of a battle. It isn't opened for victories in the main stage. */
export interface BattleResultView extends PartsOf<typeof BattleResultViewSkin> {}
export class BattleResultView extends DialogView<BattleResult> {
  static override skin = 'BattleResultViewSkin';
  override isRenewed = false;

  override update(): void {
    super.update();
    const { winView, failView, wantedView, params } = this;
    for (const view of [winView, failView, wantedView]) view.visible = false;
    const result = params?.result;
    if (!params || (result !== 1 && result !== 2)) return;
    SoundUtils.playUISound(result === 1 ? 'battle_win' : 'battle_lose', this.hashCode);
    const view = params.sceneType === WANTED ? wantedView : result === 1 ? winView : failView;
    view.updateResult(params);
  }

  override onCloseUI(): void {
    const { sceneType, result } = this.params ?? {};
    if (sceneType === CROSS_BOSS) use('CrossBossCon')?.exitBattleResultState(true);
    if (sceneType === WANTED) use('Wanted')?.disposeData();
    for (const view of [this.winView, this.failView, this.wantedView]) view?.forget();
    super.onCloseUI();
    if (result === 2) offerGift(sceneType!);
  }
}

/** Opens a special offer after certain defeats, and marks the offer as shown. */
function offerGift(sceneType: number): void {
  const gifts = use('FailGift');
  const id = gifts?.getGiftId(sceneType) ?? -1;
  if (id > -1 && use('OneYuanCon')?.openLeastView()) gifts!.popGift(id);
}

classes.register('com.BattleResultView', BattleResultView);
