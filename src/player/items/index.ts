// `Item.getItemObject` finds the kinds by name: whoever loads one has them all.
export { Equip } from './Equip';
export { Item } from './Item';
export { JewelleryItem } from './JewelleryItem';
export { RuneItem } from './RuneItem';
export { SoulSealEquip } from './SoulSealEquip';
export { SpiritEquip } from './SpiritEquip';
export { TalismanEquipItem } from './TalismanEquipItem';
