import type { BuffDataNew } from '#data/tables';

interface Blessing {
  id: number;
  name: string;
  /** Name of the icon, if it differs from the buff's name. */
  sign?: string;
  color: number;
  attribute: string;
  /** Increase of the attribute, by level. */
  values: readonly number[];
}

/** Returns a buff that lasts for a whole fight. The server must add it when the fight starts. */
export const lasting = ({ id, name, sign = name, color, attribute, values }: Blessing): BuffDataNew => ({
  id,
  name,
  icon: `resource/assets/res/icon/buff/buff_${sign}.png`,
  color,
  desc: '{$addedAttribute1}提高{$addedValue1}%',
  buffType: 2,
  addType: 1,
  duration: [-1],
  added: [{ attribute, value: [...values] }],
});
