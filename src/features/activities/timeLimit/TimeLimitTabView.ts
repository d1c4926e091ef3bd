import { classes } from '#platform/core/classes';
import { GlowingTab } from '#ui/widgets/tabs/GlowingTab';
import { TimeLimitSubData } from '../TimeLimitSubData';

/** Types of the tabs' red points, by the type of the activity. */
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

export class TimeLimitTabView extends GlowingTab<Tab> {
  static override skin = 'TimeLimitTabViewSkin';

  override update(): void {
    if (!this.data) return;
    super.update();
    const { data } = this;
    const isActivity = data instanceof TimeLimitSubData;
    const redType = isActivity ? RED_TYPES[data.type] : LEVEL_GIFTS_RED;
    if (redType) this.regRed(this, redType, data.checkRedTip, data, [], 'TR', CORNER);
    else this.unregRed(this);
    const icon = isActivity ? `timeLimit_pageIcon_${data.pageIcon}` : data.pageIcon;
    this.show(icon, data.label);
  }
}

classes.register('TimeLimitTabView', TimeLimitTabView);
