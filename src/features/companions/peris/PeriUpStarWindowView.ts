import { ConstD } from '#data/ConstD';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { CommonUtils } from '#ui/CommonUtils';
import { DialogView } from '#ui/DialogView';
import { UI } from '#ui/UI';
import { styled } from '#ui/widgets/attributes/styled';
import { BarRun, showBar } from '#ui/widgets/bars/BarRun';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { showStars } from '#ui/widgets/starTiers';
import type { CompanionMove } from '../CompanionTrack';
import type { PeriInfo } from './PeriInfo';
import { showPeri } from './PeriPage';
import type { PeriUpStarWindowViewSkin } from './skins';

/** Styles of attribute lines. */
const [NOW, NEXT] = [35, 36];

export interface PeriUpStarWindowView
  extends Omit<PartsOf<typeof PeriUpStarWindowViewSkin>, 'panelBottomView'> {}

/** Gives a peri stars: what they bring now, and what the next one will. */
export class PeriUpStarWindowView extends DialogView<PeriInfo> {
  static override skin = 'PeriUpStarWindowViewSkin';
  override commands = ['c205', 'c210'];
  readonly #figure = new EffectSlot();
  readonly #run = new BarRun();

  protected override addUI(): void {
    super.addUI();
    this.bindSound(this.upStarBtn);
    this.addL(this.upStarBtn, 'tap', () => this.params && use('PeriCon')?.reqPeriStarLvUpAll(this.params.id));
    this.addL(this.getLabBtn, 'tap', () => {
      const item = this.params && CommonUtils.getCostItem(this.params.get_costItemId('star'));
      if (item) UI.in.openUI('BuyMaterialWindow', { item });
    });
  }

  override update(): void {
    const { params: peri } = this;
    if (!this.isReady || !peri) return;
    super.update();
    this.updateImage(this.bgImg, ConstD.getCommonImg('co_bg_4'));
    this.nameTxt.text = peri.name;
    this.qualityView.quality = peri.quality;
    showPeri(this.#figure, this.periEffectContainer, peri);
    this.#showStep(peri);
    this.#run.stop();
    showBar(this.expBar, peri.newStarInfo.consumeNumber, peri.newStarInfo.exp);
    this.bindItem(this.upStarBtn, 80_105, [peri.id]);
  }

  #showStep(peri: PeriInfo): void {
    const stars = peri.newStarInfo;
    this.invalidateState();
    showStars(this.starList, stars.star);
    this.curStarTxt.text = Msg.getPHE('common_star_desc_1', stars.star);
    this.nextStarTxt.text = Msg.getPHE('common_star_desc_1', stars.nextStar);
    this.curPropList.collection = styled(stars.curAtts, NOW) as never;
    this.nextPropList.collection = styled(stars.nextAtts, NEXT) as never;
    this.selfBuff.data = stars.buffInfo;
    this.curBuffLvTxt.text = Msg.getPHE('common_level_desc', stars.curBuffLv);
    this.nextBuff.data = stars.nextBuffInfo;
    this.nextBuffLvTxt.text = Msg.getPHE('common_level_desc', stars.nextBuffLv);
    this.costView.itemId_1 = peri.get_costItemId('star');
    this.costView.costNum_1 = peri.get_costItemNum('star');
  }

  override command(code: string, move?: CompanionMove): void {
    const { params: peri } = this;
    if (code === 'c205') this.update();
    else if (this.isReady && peri && move?.idArr.includes(peri.id)) {
      const need = () => peri.newStarInfo.consumeNumber;
      this.#run.start(this.expBar, move, need, () => this.#showStep(peri));
    }
  }

  protected override getCurrentState(): string {
    return this.params?.newStarInfo.isFullLevel ? 'fullLevel_state' : 'notFullLevel_state';
  }

  protected override removeUI(): void {
    this.#run.stop();
    this.#figure.dispose();
    super.removeUI();
  }
}

classes.register('PeriUpStarWindowView', PeriUpStarWindowView);
declare module '#platform/core/classes' {
  interface Classes {
    PeriUpStarWindowView: typeof PeriUpStarWindowView;
  }
}
