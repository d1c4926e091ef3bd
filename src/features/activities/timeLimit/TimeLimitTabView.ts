import { ConstD } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { TimeLimitSubData } from '../TimeLimitSubData';
import type { TimeLimitTabViewSkin } from './skins';

/** The red point of a tab, by the kind of its activity. */
const RED_TYPES: Readonly<Record<number, number>> = {
  1: 32001,
  2: 32002,
  3: 32005,
  4: 32003,
  5: 32004,
  6: 32005,
  7: 32006,
  8: 32007,
  9: 32008,
  10: 32010,
};
const LEVEL_GIFTS_RED = 32020;
const CORNER = { x: -15, y: 15 } as const;

interface Tab {
  readonly type: number;
  readonly label?: string;
  readonly pageIcon?: string;
  checkRedTip(): boolean;
}

export interface TimeLimitTabView extends PartsOf<typeof TimeLimitTabViewSkin> {}

export class TimeLimitTabView extends ItemView<Tab> {
  static override skin = 'TimeLimitTabViewSkin';
  readonly #glow = new EffectSlot();

  constructor() {
    super();
    this.touchChildren = false;
  }

  protected override onSelected(): void {
    if (this.isReady) this.#showGlow();
  }

  override update(): void {
    if (!this.isReady || !this.data) return;
    super.update();
    const { data } = this;
    const isActivity = data instanceof TimeLimitSubData;
    const redType = isActivity ? RED_TYPES[data.type] : LEVEL_GIFTS_RED;
    if (redType) this.regRed(this, redType, data.checkRedTip, data, [], 'TR', CORNER);
    else this.unregRed(this);
    const icon = isActivity ? `timeLimit_pageIcon_${data.pageIcon}` : data.pageIcon;
    this.updateImage(this.nameIcon, icon);
    this.labelDisplay.text = data.label ?? '';
    this.#showGlow();
  }

  #showGlow(): void {
    this.effect.scale.set(0.7);
    this.#glow.show(this.effect, ConstD.getUIEffect('guangquan02/'), this.selected ? 'idle' : undefined);
  }

  protected override removeUI(): void {
    this.#glow.dispose();
    super.removeUI();
  }
}

classes.register('TimeLimitTabView', TimeLimitTabView);
declare module '#platform/core/classes' {
  interface Classes {
    TimeLimitTabView: typeof TimeLimitTabView;
  }
}
