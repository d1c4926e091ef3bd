/*
 * Adds the revenge reward, the opponent's icon and the revenge button to the opponent window. The
 * record passed as params supplies both the name for the lookup in the base class and the data for
 * the request.
 */
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import type { PlayerInfo } from '#player/profiles/PlayerInfo';
import { BodyguardCon } from './BodyguardCon';
import type { BodyguardRecordInfo } from './BodyguardRecordInfo';
import { OpponentView } from './OpponentView';
import type { BodyguardRevengeWindowViewSkin } from './skins';

export interface BodyguardRevengeView extends PartsOf<typeof BodyguardRevengeWindowViewSkin> {}

/** Window about an opponent who has robbed the player's car. It shows the reward for a successful revenge. */
export class BodyguardRevengeView extends OpponentView<BodyguardRecordInfo> {
  static override skin = 'BodyguardRevengeWindowViewSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.revengeBtn, this.#revenge);
  }

  override update(): void {
    if (!this.params) return;
    super.update();
    // The reward depends on the quality of the car in the record, not on the player's current car.
    this.itemList.collection = BodyguardCon.in?.viewGetData().getRevengeItemByType(this.params.type) ?? [];
  }

  protected override showPerson(person: PlayerInfo | undefined): void {
    super.showPerson(person);
    this.playerIcon.data = person?.icon;
  }

  #revenge(): void {
    const record = this.params;
    // The robber's ID and the time together tell which robbery is meant, as in the record's key. A
    // record without an ID sends nothing.
    if (record?.rid) BodyguardCon.in?.reqRevengeDartCar(record.rid, record.time, record);
  }
}

classes.register('BodyguardRevengeView', BodyguardRevengeView);
