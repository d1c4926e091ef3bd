/** On paper: red for too little, green for enough. */
export const enoughColor = (isEnough: boolean): string => (isEnough ? '#0c690e' : '#c00c0c');
