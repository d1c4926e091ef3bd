// Import items from here, so that `Item.getItemObject` finds all classes by name.
export { Equip } from './Equip';
export { Item } from './Item';
export { JewelleryItem } from './JewelleryItem';
export { RuneItem } from './RuneItem';
export { SoulSealEquip } from './SoulSealEquip';
export { SpiritEquip } from './SpiritEquip';
export { TalismanEquipItem } from './TalismanEquipItem';
