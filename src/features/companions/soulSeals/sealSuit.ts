import { SuitCon } from '#player/suits/SuitCon';

/** Type of the suit that the soul seals form. */
export const SEAL_SUIT = 18;

/** Returns the level of the soul seals' suit; 0 if the suit isn't complete. */
export const sealSuitLevel = (): number => SuitCon.in?.sysInfo.getSuitInfoByType(SEAL_SUIT)?.curIndex ?? 0;
