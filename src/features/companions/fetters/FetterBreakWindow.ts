import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import type { FetterInfo } from './FetterInfo';
import { breakImage, extraStars } from './FetterItem';
import { FetterWindow } from './FetterWindow';
import type { FetterBreakWindowSkin } from './skins';

export interface FetterBreakWindow extends Omit<PartsOf<typeof FetterBreakWindowSkin>, 'panelBottomView'> {}

/** Breaks a chain's limits: it gains stars beyond those of its members. */
export class FetterBreakWindow extends FetterWindow {
  static override skin = 'FetterBreakWindowSkin';
  override commands = ['c643', 'c648'];

  protected override initUI(): void {
    super.initUI();
    this.itemList.itemRenderer = 'ComBattleHeadItem2';
    this.costView.costForm_1 = '';
  }

  protected override addUI(): void {
    super.addUI();
    this.bindSound(this.breakBtn);
    this.addL(this.breakBtn, 'tap', () => {
      if (this.params) use('FetterCon')?.reqBreakChain(this.params.id);
    });
  }

  override update(): void {
    const { params: chain } = this;
    if (!this.isReady || !chain) return;
    super.update();
    this.updateBaseInfo(chain);
    this.itemList.collection = [...chain.assistInfoArr];
    this.bindItem(this.breakBtn, 14_205, chain.redKeys);
  }

  updateBaseInfo(chain: FetterInfo): void {
    this.invalidateState();
    const track = chain.get_breakInfo();
    if (!track) return;
    const grade = track.get_lv();
    this.curQualityImg.source = breakImage(grade);
    this.curBreakLvTxt.text = extraStars(grade);
    this.nextQualityImg.source = breakImage(grade + 1);
    this.nextBreakLvTxt.text = extraStars(grade + 1);
    this.upPowerTxt.text = Msg.getPHE('fetter_break_ability', Math.round(track.get_upAbility()));
    this.costView.itemId_1 = track.get_consumeItem();
    this.costView.costNum_1 = track.get_consumeNumber();
  }

  protected override onChange(code: string, chain: FetterInfo): void {
    if (code === 'c643') this.update();
    else this.updateBaseInfo(chain);
  }

  protected override getCurrentState(): string {
    const track = this.params?.get_breakInfo();
    if (!track || track.level === 1) return 'lv1';
    return track.isFullLevel ? 'full' : 'not_full';
  }
}

classes.register('FetterBreakWindow', FetterBreakWindow);
declare module '#platform/core/classes' {
  interface Classes {
    FetterBreakWindow: typeof FetterBreakWindow;
  }
}
