/*
 * Draws cells for line-up slots and for companions that can be selected. `update` copies the data
 * of a cell into the parts of its skin, and has to undo what earlier data left there. The
 * registrations at the end use the names that the lists in the skins give as `itemRenderer`.
 */
import { ConstD } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { renderPlayer, unrenderPlayer } from '#ui/common/figures';
import { ItemView } from '#ui/ItemView';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import { type Choice, KingHonor } from './KingHonor';
import { type KingHonorEmbattleInfo, Slot } from './KingHonorEmbattleInfo';
import type {
  HonorHelpBattleBtnViewSkin,
  HonorHeroItemBtnViewSkin,
  HonorHeroItemViewSkin,
  HonorLoadHeroSkin,
} from './skins';

const WAR_SPIRIT_SCALE = 0.4;
const FIGURE_SCALE = 0.55;

export interface HonorHeroItemBtnView extends PartsOf<typeof HonorHeroItemBtnViewSkin> {}

/** Cell of a slot that contains a hero or companion. It shows the figure. */
export class HonorHeroItemBtnView extends ItemView<KingHonorEmbattleInfo> {
  static override skin = 'HonorHeroItemBtnViewSkin';
  readonly #figure = new FigureSlot();

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.nameTxt.text = data.title;
    // The player is drawn by `renderPlayer`, other figures by `#figure`. Each branch first clears
    // what the other one may have drawn, so that a cell whose slot type changes doesn't show both.
    if (data.type === Slot.HERO) {
      this.#figure.show(this.effect, undefined);
      renderPlayer(this.effect, FIGURE_SCALE);
      return;
    }
    unrenderPlayer(this.effect);
    // A war spirit is drawn at 0.4, other companions at 0.55.
    const scale = data.type === Slot.WAR_SPIRIT ? WAR_SPIRIT_SCALE : FIGURE_SCALE;
    this.effect.scaleX = this.effect.scaleY = scale;
    this.#figure.show(this.effect, data.data?.effectRes);
  }

  protected override removeUI(): void {
    unrenderPlayer(this.effect);
    this.#figure.dispose();
  }
}

export interface HonorHelpBattleBtnView extends PartsOf<typeof HonorHelpBattleBtnViewSkin> {}

/** Cell of a slot for a companion that isn't shown as a figure. */
export class HonorHelpBattleBtnView extends ItemView<KingHonorEmbattleInfo> {
  static override skin = 'HonorHelpBattleBtnViewSkin';

  override update(): void {
    // Without data, `id` becomes 0, so the cell shows the plus sign and no icon.
    const { id = 0, type, btLv = 0, data } = this.data ?? {};
    this.addImg.visible = id <= 0;
    // A stoic also needs a level. With `id` 5 and `btLv` 0, both the plus sign and the icon are
    // hidden.
    const isSeen = id > 0 && (type !== Slot.STOIC || btLv > 0);
    this.updateImage(this.iconImg, isSeen ? data?.rhombusIcon : undefined);
  }
}

export interface HonorHeroItemView extends PartsOf<typeof HonorHeroItemViewSkin> {}

/** Cell of a companion that the player can select for a slot. */
export class HonorHeroItemView extends ItemView<Choice> {
  static override skin = 'HonorHeroItemViewSkin';

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.item.set_isGrayEnable(false);
    this.item.data = data.data;
    // The flag stays hidden while there is no `KingHonor.in`.
    this.flag.visible = !!KingHonor.in?.isLimitHero(data);
  }
}

export interface HonorLoadHeroItem extends PartsOf<typeof HonorLoadHeroSkin> {}

/** Cell of a slot in the window that is shown before a fight. */
export class HonorLoadHeroItem extends ItemView<KingHonorEmbattleInfo> {
  static override skin = 'HonorLoadHeroSkin';

  override update(): void {
    const member = this.data?.data;
    // An empty slot clears the picture, the quality and the name, so nothing remains of an earlier
    // member.
    this.updateImage(this.bustImg, member?.heroBustUrl);
    this.qualityImg.source = member && ConstD.getQualityWordUrl(member.quality);
    this.nameTxt.text = member?.name ?? '';
  }
}

classes.register('HonorHeroItemBtnView', HonorHeroItemBtnView);
classes.register('HonorHelpBattleBtnView', HonorHelpBattleBtnView);
classes.register('HonorHeroItemView', HonorHeroItemView);
classes.register('HonorLoadHeroItem', HonorLoadHeroItem);
