import type { BuffDataNew } from '#data/tables';

interface Blessing {
  id: number;
  name: string;
  /** Of its icon, where that isn't called like the buff. */
  sign?: string;
  color: number;
  attribute: string;
  /** At each of its levels. */
  values: readonly number[];
}

/** A buff with which somebody enters a fight and which stays to the end. The server must grant it to him. */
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
