import type { Combo } from './Combo';

declare module '#platform/core/App' {
  interface AppEvents {
    c138: { eid: number; rid: number };
    c140: { combo: Combo };
    c141: undefined;
    c142: { skillId: number; eid: number };
    c143: { eid: number; rid: number };
    c144: { eid: number; rid: number };
    c145: { eid: number; rid: number };
    c146: { eid: number; rid: number };
    c150: { eid: number; skillId: number };
    // The player's pet, spirit, peri and stoic: entered, destroyed.
    c193: { eid: number };
    c194: { eid: number };
    c195: { eid: number };
    c196: { eid: number };
    c211: { eid: number };
    c212: { eid: number };
    c220: { eid: number };
    c221: { eid: number };
    c336: { eid: number };
    c337: { eid: number };
    c354: undefined;
  }
}
