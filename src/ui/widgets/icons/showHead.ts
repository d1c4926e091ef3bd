import { ConstD } from '#data/ConstD';
import { use } from '#platform/core/classes';
import { avatarHead, type PlayerHeadIcon } from './heads';

/** Returns the address of the picture that a player has chosen, or of the avatar's portrait. */
export function headOf(player: {
  readonly icon?: number;
  readonly sex?: number;
  readonly avatarId?: number;
}): string {
  const { icon, sex, avatarId } = player;
  const head = use('LordCon')?.getHeroInfoById(icon || 1);
  return head ? ConstD.getLordHeadIconUrl(head.headPic) : avatarHead(avatarId || sex);
}

/** Shows the portrait and the sex of a player. Without a player, the icon is empty. */
export function showHead(icon: PlayerHeadIcon, player: Parameters<typeof headOf>[0] | undefined): void {
  icon.setHeadIcon(player ? headOf(player) : '');
  icon.setSex(player?.sex ?? 0);
}
