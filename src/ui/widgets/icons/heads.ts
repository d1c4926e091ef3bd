import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { classes, use } from '#platform/core/classes';
import type { Image } from '#platform/kit/Image';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { View } from '#ui/View';
import type { PlayerHeadIconSkin } from '../skins';

/** Returns the address of an avatar's portrait. Used for players who haven't chosen a picture. */
export const avatarHead = (avatarId = 0): string =>
  ConstD.getHeroHeadById(Data.getItem('AvatarData', avatarId)?.heroIcon) ?? '';

/** Portrait of the player on this device. */
export class LordHeadIcon extends View {
  declare readonly headIcon: Image | undefined;
  override commands = [Events.iconChanged];

  protected override defaultSkin() {
    return findSkin('PlayerHeadIconSkin');
  }

  override update(): void {
    const head = use('LordCon')?.curHeadInfo;
    if (head && this.headIcon) this.updateImage(this.headIcon, ConstD.getLordHeadIconUrl(head.headPic));
  }
}

export interface PlayerHeadIcon extends Partial<PartsOf<typeof PlayerHeadIconSkin>> {}

/** Portrait of another player. `data` is the number of the picture that this player has chosen. */
export class PlayerHeadIcon extends ItemView<number> {
  static override skin = 'PlayerHeadIconSkin';
  #picture = '';

  /** Shows a picture by its address. The picture stays even if `data` changes later. */
  setHeadIcon(url: string): void {
    this.#picture = url;
    if (this.headIcon) this.updateImage(this.headIcon, url);
  }

  setSex(sex: number): void {
    if (!this.sexIcon) return;
    this.sexIcon.visible = sex !== 0;
    this.sexIcon.source = ConstD.getSexIcon(sex);
  }

  override update(): void {
    if (this.#picture) return;
    const { data, headIcon, noHeadIcon } = this;
    if (noHeadIcon) noHeadIcon.visible = !data;
    if (!headIcon) return;
    const head = data === undefined ? undefined : use('LordCon')?.getHeroInfoById(data || 1);
    this.updateImage(headIcon, head && ConstD.getLordHeadIconUrl(head.headPic));
  }
}

classes.register('LordHeadIcon', LordHeadIcon);
classes.register('PlayerHeadIcon', PlayerHeadIcon);
