import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import { DateUtils } from '#platform/core/DateUtils';
import type { Struct } from '#platform/core/remote/calls';
import type { TextRun } from '#platform/core/richText';
import { Player } from '#player/Player';
import type { Escorts } from './BodyguardCarInfo';

export type DartCarRecord = Partial<Struct<'DartCarRecord'>>;

/** Attempt to rob a car. Either the player is the robber, or the car belongs to the player. */
export class BodyguardRecordInfo {
  isRevenged: boolean;

  constructor(
    private readonly escorts: Escorts,
    private readonly record: DartCarRecord,
  ) {
    this.isRevenged = !!record.isRevenged;
  }

  get key(): string {
    return `${this.rid}${this.time}`;
  }
  get rid(): number {
    return this.record.rid ?? 0;
  }
  /** Unused in this project, but kept for extensions. */
  get svrId(): number {
    return this.record.svrId ?? 0;
  }
  /** Name of the robber. */
  get name(): string {
    return this.record.name ?? '';
  }
  /** Name of the player whose car was attacked. */
  get oname(): string {
    return this.record.oname ?? '';
  }
  get type(): number {
    return this.record.type || 1;
  }
  get time(): number {
    return this.record.robTime ?? 0;
  }
  get isSuccess(): boolean {
    return !!this.record.result;
  }
  get isRob(): boolean {
    return this.rid === Player.in?.rid;
  }

  get timeText(): string {
    return DateUtils.formatTime(this.time * 1000, 'yyyy-MM-dd HH:mm:ss');
  }
  get descText(): TextRun[] {
    const { stringName } = this.escorts.getCfgDataByType(this.type);
    const [text, other] = this.isRob ? ['dart_car_rob', this.oname] : ['dart_car_be_robed', this.name];
    return Msg.getRich(text, playerText(other), stringName);
  }
}
