import { ColorUtils } from '#data/ColorUtils';
import type { Prop } from '#data/PropUtils';
import { Msg } from '#framework/messages/Msg';
import type { Group } from '#platform/kit/Group';
import { UI } from '#ui/UI';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import { CompanionPage } from '../CompanionPage';
import { SoldierCon } from './SoldierCon';
import type { SoldierInfo } from './SoldierInfo';
import type { SoldierMainView } from './SoldierMainView';

export interface SoldierPage {
  readonly soldierEffectContainer: Group;
}

/** Base class of `SoldierUpLevelStackView` and `SoldierBoneStackView`. */
export abstract class SoldierPage extends CompanionPage<SoldierInfo> {
  readonly #figure = new FigureSlot();

  /** Level or general grade that the page shows. */
  protected abstract readonly level: number;

  protected override get sysInfo() {
    return SoldierCon.in?.sysInfo;
  }
  protected override get stand() {
    return this.soldierEffectContainer;
  }

  /**
   * ID of the soldier that was selected last. If there is none, the ID in the window's parameter: "0,7" stands for
   * soldier 7.
   */
  protected override get preferredId(): number {
    const params = (UI.in.getUI('SoldierMainView') as SoldierMainView | undefined)?.params;
    return super.preferredId || Number.parseInt(String(params ?? '').split(',')[1], 10) || 0;
  }

  protected override showFigure({ wornRes, effectActionName }: SoldierInfo): void {
    this.#figure.show(this.soldierEffectContainer, wornRes, effectActionName);
  }
  protected override disposeFigure(): void {
    this.#figure.dispose();
  }

  protected override showSelected(): void {
    super.showSelected();
    const { selected } = this;
    if (!selected) return;
    this.nameTxt.markup = ColorUtils.getTipsTextByQuality(selected.name, selected.quality);
  }

  protected override showPower(soldier: SoldierInfo): void {
    this.powerNumView.text = Math.round(this.powerOf(soldier));
    this.lvTxt.text = String(this.level);
  }

  protected override showStep(soldier: SoldierInfo): void {
    super.showStep(soldier);
    const { cost } = this.page;
    // An activation costs no money. It takes the second activation item if the player has too few of the first one.
    const hasMoney = soldier.isActive || cost === 'gg';
    if (!hasMoney && soldier.needsSecondItem) {
      this.costView.itemId_1 = soldier.activationItem2;
      this.costView.costNum_1 = soldier.activationItemNum2;
    }
    this.costView.currencyId_2 = hasMoney ? soldier.get_costItemId(cost, 2) : 0;
    this.costView.costNum_2 = hasMoney ? soldier.get_costItemNum(cost, 2) : 0;
  }

  protected openProps(propArr: Prop[], message: string): void {
    const title = Msg.getPHE('soldier_prop_window_title');
    UI.in.openUI('CommonPropView', { propArr, title, desc: Msg.getPHE(message, this.level) });
  }
}
