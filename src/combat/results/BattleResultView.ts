/*
 * Picks the page that shows a battle's result and cleans up when the window closes. `update` hides
 * the three pages and hands the result to one of them, which makes itself visible and runs its own
 * countdown. The pages close this window by name, so the cleanup sits in `onCloseUI`.
 */
import { Outcome, SceneType } from '#data/scenes';
import { classes, use } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { SoundUtils } from '#ui/SoundUtils';
import type { BattleResultViewSkin } from '../skins';
import type { BattleResult } from './ResultPanel';

/** Window with the result of a battle. It isn't opened for victories in the main stage. */
export interface BattleResultView extends PartsOf<typeof BattleResultViewSkin> {}
export class BattleResultView extends DialogView<BattleResult> {
  static override skin = 'BattleResultViewSkin';
  override isRenewed = false;

  override update(): void {
    const { winView, failView, wantedView, params } = this;
    for (const view of [winView, failView, wantedView]) view.visible = false;
    const isVictory = params?.result === Outcome.VICTORY;
    // Any other outcome leaves all pages hidden and plays no sound.
    if (!params || (!isVictory && params.result !== Outcome.DEFEAT)) return;
    SoundUtils.playUISound(isVictory ? 'battle_win' : 'battle_lose', this.hashCode);
    // Wanted orders use one page for both outcomes, so this check comes before the choice by
    // victory.
    if (params.sceneType === SceneType.WANTED_ORDER) wantedView.updateResult(params);
    else (isVictory ? winView : failView).updateResult(params);
  }

  override onCloseUI(): void {
    // Read before the base class closes the window, so the offer below doesn't depend on what
    // `params` holds afterwards.
    const { sceneType, result } = this.params ?? {};
    if (sceneType === SceneType.CROSS_BOSS) use('CrossBossCon')?.exitBattleResultState(true);
    if (sceneType === SceneType.WANTED_ORDER) use('Wanted')?.disposeData();
    for (const view of [this.winView, this.failView, this.wantedView]) view.forget();
    super.onCloseUI();
    if (result === Outcome.DEFEAT) offerGift(sceneType!);
  }
}

/** Opens a special offer after certain defeats, and marks the offer as shown. */
function offerGift(sceneType: number): void {
  const gifts = use('FailGift');
  const id = gifts?.getGiftId(sceneType) ?? -1;
  // An id of 0 is valid, and -1 means no offer. The offer is marked only if its window reports
  // that it opened.
  if (id > -1 && use('OneYuanCon')?.openLeastView()) gifts!.popGift(id);
}

classes.register('com.BattleResultView', BattleResultView);
