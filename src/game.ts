// Every class that the game registers once the player has logged in.
import.meta.glob('./features/*/*.ts', { eager: true });
