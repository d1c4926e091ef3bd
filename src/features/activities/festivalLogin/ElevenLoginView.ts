/*
 * Ties the shared sign-in window and its day item to `ContinueLoginCon` and the festival's
 * activity. The getters read the component's record, and signing in or opening the packet becomes
 * a request to the component. While the component doesn't exist, the getters give undefined or 0
 * and the requests are dropped.
 */
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { ContinuousLoginDayInfo, ContinuousLoginInfo } from '../login/ContinuousLoginInfo';
import { DynamicLoginItem } from '../login/DynamicLoginItem';
import { LoginWindow } from '../login/DynamicLoginView';
import { ContinueLoginCon, FESTIVAL, Red } from './ContinueLoginCon';

/** Window of the sign-in activity for the festival. */
export class ElevenLoginView extends LoginWindow {
  static override skin = 'ElevenLoginViewSkin';

  protected get record(): ContinuousLoginInfo | undefined {
    return ContinueLoginCon.in?.getInfoById(FESTIVAL);
  }

  protected get secondsLeft(): number {
    // Clamped at 0 after the end, then turned from milliseconds into seconds: 9000 left gives 9.
    // Without a record, the stop time counts as 0 and so does the result.
    return Math.max(0, (this.record?.stopTime ?? 0) - DateUtils.serverNow) / 1000;
  }

  protected override initUI(): void {
    this.itemList.itemRenderer = 'ElevenLoginItem';
    this.itemList.itemRendererSkinName = 'ElevenLoginItemSkin';
    this.logList.itemRenderer = 'ElevenLoginLogItem';
  }

  protected openPacket({ id }: ContinuousLoginInfo): void {
    ContinueLoginCon.in?.continuousLoginReceiveRedPackets(id);
  }

  protected requestLogs({ id }: ContinuousLoginInfo): void {
    ContinueLoginCon.in?.getContinuousLoginRedPacketRecords(id);
  }

  override update(): void {
    super.update();
    if (this.record) this.bindItem(this.redBagBtn, Red.PACKET);
  }
}

/**
 * A day in the sign-in activity for the festival. Unlike in other sign-in activities, the player can't sign in a second
 * time for the same day.
 */
export class ElevenLoginItem extends DynamicLoginItem {
  /**
   * In order of the day's status: 1, ready, is 'can', and 3, missed, is 'mend'.
   */
  protected override readonly states = ['none', 'can', 'has', 'mend'];

  protected override sign({ parent, day }: ContinuousLoginDayInfo): void {
    ContinueLoginCon.in?.continuousLoginSign(parent.id, day);
  }
}

classes.register('ElevenLoginView', ElevenLoginView);
// The window refers to this class by a string, so the name has to match its `itemRenderer`.
classes.register('ElevenLoginItem', ElevenLoginItem);
