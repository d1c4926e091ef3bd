/*
 * Fills the tabbed pack window with activities from `DynamicActivityCon`. Each tab is an entry
 * that joins an activity's id and remaining time with its pack, and the hooks below hand these to
 * `SurpriseWindow`, which does the drawing and the checks before a purchase.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import type { TimeLimitSubData } from '../TimeLimitSubData';
import type { SurpriseTimeTabBarInfo } from './SurpriseTimeTabBarInfo';
import { SurpriseWindow } from './SurpriseWindow';
import type { DynamicSurpriseViewSkin } from './skins';

type Entry = TimeLimitSubData<SurpriseTimeTabBarInfo>;

export interface DynamicSurpriseView
  extends Pick<PartsOf<typeof DynamicSurpriseViewSkin>, 'titleImg' | 'textImg'> {}

/** Window with the surprise packs that operators configure. The parameter is the `funcId` of the packs. */
export class DynamicSurpriseView extends SurpriseWindow<Entry, number> {
  static override skin = 'DynamicSurpriseViewSkin';

  constructor() {
    super();
    // Must follow `super()`, which fills `commands` with the pack events. They have to stay in the
    // list.
    this.commands = [...this.commands, Events.activitiesChanged];
  }

  override get tabs(): readonly Entry[] {
    return DynamicActivityCon.in?.getInfoArrByFuncId(Number(this.params)) ?? [];
  }

  protected packOf({ data }: Entry): SurpriseTimeTabBarInfo | undefined {
    return data;
  }

  /**
   * Uses the activity's time, because `endTime` of these packs isn't set.
   */
  protected secondsLeft({ remainTime }: Entry): number {
    return remainTime;
  }

  /**
   * Handled before the base class, which ignores events while no pack is shown. An empty window
   * can thus pick up new packs.
   */
  override command(...heard: Heard<this>): void {
    if (heard[0] === Events.activitiesChanged) this.showLeft();
    else super.command(...heard);
  }

  protected buy({ mainActivityId }: Entry): void {
    DynamicActivityCon.in?.buySurpriseTimeOper(mainActivityId);
  }

  /**
   * Without a pack, the last pictures stay and the base class clears the rest.
   */
  protected override showPack(): void {
    const { pack } = this;
    if (pack) {
      this.updateImage(this.titleImg, ConstD.getSurpriseImg(`bg/${pack.res}`, false));
      this.updateImage(this.textImg, ConstD.getSurpriseImg(`text/${pack.text}`, false));
    }
    super.showPack();
  }
}

classes.register('DynamicSurpriseView', DynamicSurpriseView);
