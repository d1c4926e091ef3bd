import { ConstD } from '#data/ConstD';
import type { Loaded } from '#data/rows';
import { classes, type KnownClass } from '#platform/core/classes';
import type { DisplayEvent, TouchEvent } from '#platform/engine/events';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import { ListCollection } from '#platform/kit/ListCollection';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '../DialogView';
import { UI } from '../UI';
import { EffectSlot } from './EffectSlot';
import { FigureSlot } from './FigureSlot';
import { GoodsItem_Base } from './icons/GoodsItem_Base';
import type { ShareViewSkin } from './skins';

interface Point {
  readonly x: number;
  readonly y: number;
}

/** Layout of the window: the position of the content, the title, and the effects. */
interface Stage {
  /** Vertical position of the whole content in pixels. */
  readonly allY?: number;
  /** Picture of the title. */
  readonly labelUrl?: string;
  /** Animation in front of the title. */
  readonly labelEfctUrl?: string;
  readonly labelEfctActName?: string;
  readonly labelEfctPoint?: Point;
  readonly stageEfctUrl?: string;
  readonly stageEfctActName?: string;
  readonly stageEfctPoint?: Point;
  /** Space above the icon in pixels. */
  readonly iconTop?: number;
  /** Space below the icon in pixels. */
  readonly iconBottom?: number;
  /** Set if the icon floats up and down. Unused in this project, but kept for extensions. */
  readonly isTween?: boolean;
}

interface Buff {
  readonly buffCfg?: Loaded<'BuffDataNew'>;
  readonly buffLevel?: number;
}

/** Companion, picture or buff that the window shows. */
type Icon =
  | { readonly type: 'IShareView_Pic'; readonly url?: string }
  | { readonly type: 'IShareView_Efct'; readonly efctUrl: string; readonly efctActName: string }
  | {
      readonly type: 'IShareView_Animator';
      readonly AnimatorResName: string;
      readonly AnimatorActName: string;
    }
  | {
      readonly type: 'IShareView_ItemRenderer';
      readonly data: Buff;
      readonly itemRenderer: KnownClass;
      readonly itemRendererSkinName: string;
    };

interface Share {
  readonly commonData: Stage;
  readonly iconData: Icon;
}

const STATES: Readonly<Record<string, string>> = {
  IShareView_Efct: 'effect_State',
  IShareView_Animator: 'effect_State',
  IShareView_ItemRenderer: 'item_State',
};

/** Minimum space above and below the icon in pixels, and the distance by which the icon floats. */
const LEAST_ROOM = 20;
/** Milliseconds in which the icon floats up or down. */
const FLOAT_MS = 1250;
// Height limit for the content of `picGroup`, and overlap of its parts, both in pixels. If the content exceeds the
// limit, the overlap increases by the same amount.
const PICTURE_HEIGHT = 755;
const PICTURE_GAP = 35;

function open(commonData: Stage, iconData: Icon): void {
  UI.in.openUI('ShareView', { commonData, iconData });
}

const figure = (iconTop: number) => (AnimatorResName: string, AnimatorActName: string) =>
  open(
    { iconTop, iconBottom: 0, stageEfctPoint: { x: 375, y: 609 } },
    { type: 'IShareView_Animator', AnimatorResName, AnimatorActName },
  );

export interface ShareView extends PartsOf<typeof ShareViewSkin> {}

/** Window that celebrates a new companion or buff. A tap closes the window. */
export class ShareView extends DialogView<Share> {
  static override skin = 'ShareViewSkin';
  static readonly showView_Pet = figure(300);
  static readonly showView_Soldier = figure(420);
  /** Unused in this project, but kept for extensions. */
  static readonly showView_Goddess = figure(420);

  override autoClose = true;
  readonly #records = new ListCollection();
  readonly #titleLight = new EffectSlot();
  readonly #stageLight = new EffectSlot();
  readonly #iconLight = new EffectSlot();
  readonly #figure = new FigureSlot();

  static showView_Peri(name: string, efctActName: string): void {
    open(
      { iconTop: 240, iconBottom: 0, stageEfctPoint: { x: 375, y: 609 } },
      { type: 'IShareView_Efct', efctUrl: ConstD.getSkillEffectUrl(name), efctActName },
    );
  }

  static showView_PlanEffect(data: Buff): void {
    open(
      {
        allY: -50,
        iconTop: 60,
        iconBottom: 60,
        labelUrl: 'target_text_skill',
        labelEfctUrl: ConstD.getUIEffect('sweep_jihuowenzi/'),
        labelEfctActName: 'idle',
        labelEfctPoint: { x: 263, y: 20 },
        stageEfctUrl: ConstD.getUIEffect('jineng_icon/'),
        stageEfctActName: 'idle',
        stageEfctPoint: { x: 377, y: 773 },
      },
      {
        type: 'IShareView_ItemRenderer',
        data,
        itemRenderer: 'BuffIconItem',
        itemRendererSkinName: 'BuffIconItem_skin1',
      },
    );
  }

  protected override initUI(): void {
    this.itemList.itemRenderer = 'SingleItemView';
    this.itemList.params = GoodsItem_Base.LIST_STYLE_3;
    this.spList.collection = this.#records;
  }

  protected override addUI(): void {
    super.addUI();
    // Extensions can show this button. Its taps don't close the window.
    this.onTap(this.shareBtn, (event: TouchEvent) => event.stop());
    this.addL(this, 'tap', this.close);
    this.regUI(this, 'JHFX');
  }

  override update(): void {
    if (!this.params) return;
    const { commonData, iconData } = this.params;
    this.currentState = STATES[iconData.type] ?? 'pic_State';
    this.shareGroup.visible = false;
    this.#showStage(commonData);
    this.#showIcon(iconData);
    this.later(this.#makeRoom);
  }

  #showStage(stage: Stage): void {
    const { labelEfctUrl = '', labelEfctActName, labelEfctPoint, stageEfctPoint } = stage;
    const {
      stageEfctUrl = ConstD.getUIEffect('shenqijihuo/'),
      stageEfctActName = 'shenqijihuo',
      labelUrl = 'word_active_succ',
      allY = 0,
    } = stage;
    this.allGroup.y = allY;
    this.labelImg.source = labelUrl;
    Object.assign(this.labelEffect, labelEfctPoint);
    Object.assign(this.effect, stageEfctPoint);
    this.#titleLight.show(this.labelEffect, labelEfctUrl, labelEfctUrl && labelEfctActName);
    this.#stageLight.show(this.effect, stageEfctUrl, stageEfctActName);
  }

  #showIcon(icon: Icon): void {
    const { iconEfct, periEfct } = this;
    if (icon.type === 'IShareView_Pic') {
      this.fullSizePic.source = icon.url;
      this.addL(this.picGroup, 'propertyChange', this.#onPicture);
    }
    if (icon.type === 'IShareView_Efct') this.#iconLight.show(periEfct, icon.efctUrl, icon.efctActName);
    else this.#iconLight.hide();
    if (icon.type === 'IShareView_Animator') {
      this.#figure.show(iconEfct, icon.AnimatorResName, icon.AnimatorActName);
    } else this.#figure.show(iconEfct, undefined);
    if (icon.type !== 'IShareView_ItemRenderer') return;
    this.spList.itemRenderer = icon.itemRenderer;
    this.spList.itemRendererSkinName = icon.itemRendererSkinName;
    this.#records.replaceAll([icon.data]);
  }

  #onPicture({ data: { property } }: DisplayEvent<{ property: string }>): void {
    if (property !== 'contentHeight') return;
    this.removeL(this.picGroup, 'propertyChange', this.#onPicture);
    this.later(this.#liftPicture);
  }

  #liftPicture(): void {
    const excess = Math.max(0, this.picGroup.contentHeight - PICTURE_HEIGHT);
    Object.assign(this.picGroup.layout ?? {}, { gap: -(PICTURE_GAP + excess) });
    this.picGroup.invalidateLayout();
  }

  #makeRoom(): void {
    if (!this.isEntered || !this.params) return;
    const { iconTop, iconBottom, isTween } = this.params.commonData;
    const top = iconTop || LEAST_ROOM;
    this.iconTop.height = isTween ? Math.max(LEAST_ROOM, top) : top;
    this.iconBottom.height = iconBottom || LEAST_ROOM;
    for (const spacer of [this.iconTop, this.iconBottom]) {
      Tween.stop(spacer);
      if (!isTween) continue;
      const { height } = spacer;
      const change = spacer === this.iconTop ? -LEAST_ROOM : LEAST_ROOM;
      Tween.on(spacer, { loop: true })
        .to({ height: height + change }, FLOAT_MS, Ease.sineInOut)
        .to({ height }, FLOAT_MS, Ease.sineInOut);
    }
  }

  protected override removeUI(): void {
    for (const spacer of [this.iconTop, this.iconBottom]) Tween.stop(spacer);
    for (const light of [this.#titleLight, this.#stageLight, this.#iconLight]) light.dispose();
    this.#figure.dispose();
  }
}

classes.register('ShareView', ShareView);
