import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemViewBase } from '#platform/views/ItemViewBase';
import { CreateRoleItemSkin } from '../skins';

/** Character that new players can choose. */
export interface RoleChoice {
  readonly headIconUrl: string;
  readonly job: number;
  readonly sex: number;
}

export interface CreateRoleChooseItem extends PartsOf<typeof CreateRoleItemSkin> {}

export class CreateRoleChooseItem extends ItemViewBase<RoleChoice | undefined> {
  constructor() {
    super();
    // Pressing the row shows a frame. If the frame received the end of the touch, the row would get no tap.
    this.touchChildren = false;
  }

  protected override defaultSkin() {
    return CreateRoleItemSkin;
  }

  override update(): void {
    this.headIcon.source = this.data?.headIconUrl;
    this.sexIcon.source = `create_sex_${this.data?.sex || 1}`;
  }
}

classes.register('login.CreateRoleChooseItem', CreateRoleChooseItem);
