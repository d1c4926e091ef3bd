import { late } from '#data/late';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import type { BattleResultViewSkin } from '../skins';
import type { BattleResult } from './ResultPanel';

const WANTED = 116;
const CROSS_BOSS = 107;

interface Sounds {
  playUISound(name: string, owner: number): void;
}

/** The outcome of every battle outside the main stage. */
export interface BattleResultView extends PartsOf<typeof BattleResultViewSkin> {}
export class BattleResultView extends DialogView<BattleResult> {
  static override skin = 'BattleResultViewSkin';

  override update(): void {
    super.update();
    const { winView, failView, wantedView, params } = this;
    if (!this.isReady) return;
    for (const view of [winView, failView, wantedView]) view.visible = false;
    const result = params?.result;
    if (!params || (result !== 1 && result !== 2)) return;
    late<Sounds>('SoundUtils')?.playUISound(result === 1 ? 'battle_win' : 'battle_lose', this.hashCode);
    const view = params.sceneType === WANTED ? wantedView : result === 1 ? winView : failView;
    view.updateResult(params);
  }

  override onCloseUI(): void {
    const { sceneType, result } = this.params ?? {};
    if (sceneType === CROSS_BOSS) {
      late<{ exitBattleResultState(flag: boolean): void }>('CrossBossCon')?.exitBattleResultState(true);
    }
    if (sceneType === WANTED) late<{ disposeData(): void }>('Wanted')?.disposeData();
    for (const view of [this.winView, this.failView, this.wantedView]) view?.forget();
    super.onCloseUI();
    if (result === 2) offerGift(sceneType!);
  }
}

/** Some defeats end with a small offer; it counts only when there was one to show. */
function offerGift(sceneType: number): void {
  const gifts = late<{ getGiftId(sceneType: number): number; popGift(id: number): void }>('FailGift');
  const id = gifts?.getGiftId(sceneType) ?? -1;
  if (id > -1 && late<{ openLeastView(): boolean }>('OneYuanCon')?.openLeastView()) gifts!.popGift(id);
}

classes.register('com.BattleResultView', BattleResultView);
declare module '#platform/core/classes' {
  interface Classes {
    BattleResultView: typeof BattleResultView;
  }
}
