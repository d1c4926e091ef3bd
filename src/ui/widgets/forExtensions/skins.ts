import { group, image, number, untouched, whole } from '#platform/kit/parts';
import { free, part, row, skin } from '#platform/kit/skin';
import { digits } from '../blocks';

/** Size in pixels of a field that shows an amount of money in the header. */
const purse = { width: 178, height: 72 };
const more = part('Button', { skinName: 'MoneyBtnSkin' });
// `enabled` is false, so that the button behind the picture receives the taps.
const coin = (source: string) =>
  image(source, { left: 20, verticalCenter: 0, width: 36, height: 36, enabled: false });
const amount = number('count', '', { horizontalCenter: 4, verticalCenter: 0, enabled: false });

export const TopMenuViewSkin = skin({
  height: 72,
  parts: {
    goldPurse: group(purse, { goldBtn: more, goldCoin: coin('currency_gold'), goldNum: amount }, free),
    ingotPurse: group(purse, { ingotBtn: more, ingotCoin: coin('currency_ingot'), ingotNum: amount }, free),
    bindingPurse: group(
      purse,
      { bindingIngotBtn: more, bindingCoin: coin('currency_binding'), bindingIngotNum: amount },
      free,
    ),
  },
  // The fields overlap, but only where they are invisible.
  layout: row({ gap: -30 }, 'goldPurse', 'ingotPurse', 'bindingPurse'),
});

export const CommonAlertViewSkin = skin({
  width: 260,
  height: 300,
  parts: { grp: group({ ...whole, ...untouched }) },
  layout: free,
});

export const SystemFightPowerItemSkin = skin({
  parts: { c_text: digits() },
  layout: row({ justify: 'center' }, 'c_text'),
});
