// Imports the server's part of all game features. Each file registers its functions when it is imported.
import.meta.glob(['../**/*.ts', '!../index.ts', '!../core/**', '!../**/*.test.ts'], { eager: true });
