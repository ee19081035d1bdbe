/*
 * Sorts items by position into a tree of rectangles, each insert walking from the root down to one
 * leaf. Inner nodes create their four children on the first insert and hold no items themselves.
 * Removal and search pick children by the same bounds test as insertion, so they reach an item
 * only through the position stored with it.
 */
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Finds the things around a point of a plane. The area is quartered until a side is at most 2 long.</summary>
public sealed class Quadtree<T>(Rect pBounds)
{
    readonly List<Tuple<T, Vector2>> items = [];
    readonly Rect bounds = pBounds;
    Quadtree<T>[]? nodes;

    public void Insert(Tuple<T, Vector2>? nodeItem)
    {
        if (nodeItem == null)
        {
            EngineLog.Error("NodeItem is null ,please check.");
            return;
        }
        if (bounds.Width <= 2 || bounds.Height <= 2)
        {
            items.Add(nodeItem);
            return;
        }
        nodes ??= Split();
        // The first match wins, so an item is stored once even if two children both contain its
        // position.
        if (Array.Find(nodes, node => node.bounds.Contains(nodeItem.Item2)) is { } child) child.Insert(nodeItem);
        else EngineLog.Info($"Position out of range insert failed id:{nodeItem.Item1} position:{nodeItem.Item2}");
    }

    public bool Remove(Tuple<T, Vector2> nodeItem)
    {
        foreach (var node in nodes ?? [])
            if (node.bounds.Contains(nodeItem.Item2) && node.Remove(nodeItem)) return true;
        // Tuples compare by value, so an equal tuple removes the item as well as the inserted
        // instance does.
        if (items.Remove(nodeItem)) return true;
        EngineLog.Error("Remove failed.");
        return false;
    }

    /// <summary>Adds the things in the smallest part around a position to the caller's list.</summary>
    public void GetAroundItems(List<Tuple<T, Vector2>> result, Vector2 position)
    {
        result.AddRange(items);
        foreach (var node in nodes ?? [])
            if (node.bounds.Contains(position)) node.GetAroundItems(result, position);
    }

    public void clear()
    {
        items.Clear();
        nodes = null;
    }

    Quadtree<T>[] Split()
    {
        var (x, y) = ((int)bounds.X, (int)bounds.Y);
        // Halves are cut to whole numbers: a side of 100 goes to 50, 25, 12, 6, 3 and 1, where
        // splitting ends.
        var (width, height) = ((int)(bounds.Width / 2), (int)(bounds.Height / 2));
        return
        [
            new(new Rect(x + width, y, width, height)), new(new Rect(x, y, width, height)),
            new(new Rect(x, y + height, width, height)), new(new Rect(x + width, y + height, width, height)),
        ];
    }
}
