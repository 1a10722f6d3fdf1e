// The game passes the letter on to the device's mail application.
document.querySelector("button").onclick = () => {
  const text = document.querySelector("textarea").value;
  if (!text.trim()) return;
  const player = new URLSearchParams(location.search).get("uid") || "-";
  const letter = `mailto:support@game.example?&subject=${document.title} - ID:${player}&body=${text}`;
  webkit.messageHandlers.game.postMessage(letter);
  webkit.messageHandlers.game.postMessage("closeContactPage");
};
