/** In tile order. An emoji's position, counted from 1, is its colour variant. */
export const avatarEmojis = (
  "😀 😎 🥰 🤩 😇 🤠 🥳 🤗 🙂 😺 🦊 🐱 🐼 🦁 🐯 🐸 🦄 🐧 🐰 ⚽ " +
  "😉 😍 🤓 😴 🤖 👻 🐶 🐻 🐨 🐷 🦉 🦋 🐢 🐝 🌻 🌈 🍀 ⭐ 🍕 🎸"
).split(" ");
